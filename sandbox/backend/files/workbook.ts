/*
 * Makes an XLSX file without a spreadsheet library: the rows become the XML of one sheet, the few
 * other parts that the format demands are written around it, and all of them are packed into an
 * uncompressed ZIP archive. The parts refer to each other by path and by the relationship id "r1",
 * so a renamed part must be renamed wherever it is mentioned.
 */
import { crc32 } from 'node:zlib'

type Cell = string | number | null | undefined

/** Whole numbers, each in so many bytes, the lowest byte first. */
const numbers = (...fields: [bytes: number, value: number][]) => Buffer.concat(fields.map(([bytes, value]) => {
  const field = Buffer.alloc(bytes)
  field.writeUIntLE(value, 0, bytes)
  return field
}))

/** A ZIP archive whose files are stored as they are. */
function zip(files: Record<string, string>) {
  // ZIP packs a date as year since 1980, month and day: 1 shifted by 5 bits plus 1 is 0x21, the
  // first of January 1980.
  const FIRST_DAY = 0x21
  const entries: Buffer[] = []
  const directory: Buffer[] = []
  let offset = 0
  for (const [path, text] of Object.entries(files)) {
    const [name, data] = [Buffer.from(path), Buffer.from(text)]
    // The local header and the directory record share these fields. Method 0 means stored, so the
    // packed and the unpacked size are the same; the length counts bytes, not signs.
    const head = numbers([2, 20], [2, 0], [2, 0], [2, 0], [2, FIRST_DAY], [4, crc32(data)], [4, data.length], [4, data.length], [2, name.length], [2, 0])
    const entry = Buffer.concat([numbers([4, 0x04034b50]), head, name, data])
    // The ten zero bytes stand for the comment length, disk number and attributes. The offset must
    // still be that of this entry's start, so it is moved on only afterwards.
    directory.push(Buffer.concat([numbers([4, 0x02014b50], [2, 20]), head, Buffer.alloc(10), numbers([4, offset]), name]))
    entries.push(entry)
    offset += entry.length
  }
  const listing = Buffer.concat(directory)
  const end = numbers([4, 0x06054b50], [4, 0], [2, entries.length], [2, entries.length], [4, listing.length], [4, offset], [2, 0])
  return Buffer.concat([...entries, listing, end])
}

const FORMATS = 'http://schemas.openxmlformats.org'
const RELATIONS = `${FORMATS}/officeDocument/2006/relationships`
const SHEETS = `${FORMATS}/spreadsheetml/2006/main`

/**
 * One pass over the text, so the ampersands of the new references aren't escaped again: "a<b"
 * becomes "a&#60;b".
 */
const escaped = (text: string) => text.replace(/[<>&"]/g, sign => `&#${sign.charCodeAt(0)};`)
const xml = (content: string) => `<?xml version="1.0" encoding="UTF-8" standalone="yes"?>${content}`
const relation = (type: string, target: string) =>
  xml(`<Relationships xmlns="${FORMATS}/package/2006/relationships"><Relationship Id="r1" Type="${RELATIONS}/${type}" Target="${target}"/></Relationships>`)
const part = (name: string, type: string) =>
  `<Override PartName="${name}" ContentType="application/vnd.openxmlformats-officedocument.spreadsheetml.${type}+xml"/>`
/**
 * Null and undefined become an empty text cell, which keeps the later cells of the row under their
 * heads. Texts stand inline, so no shared string table is needed.
 */
const cell = (value: Cell) => typeof value === 'number' ? `<c><v>${value}</v></c>` : `<c t="inlineStr"><is><t>${escaped(value ?? '')}</t></is></c>`

/** What an export answers: a workbook of one sheet, with a column for each head. */
export function workbook<T>(title: string, rows: T[], columns: Record<string, (row: T) => Cell>): Uint8Array {
  const lines = [Object.keys(columns), ...rows.map(row => Object.values(columns).map(value => value(row)))]
  return zip({
    '[Content_Types].xml': xml(`<Types xmlns="${FORMATS}/package/2006/content-types">`
      + '<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>'
      + `${part('/xl/workbook.xml', 'sheet.main')}${part('/xl/sheet.xml', 'worksheet')}</Types>`),
    '_rels/.rels': relation('officeDocument', 'xl/workbook.xml'),
    'xl/workbook.xml': xml(`<workbook xmlns="${SHEETS}" xmlns:r="${RELATIONS}"><sheets><sheet name="${escaped(title)}" sheetId="1" r:id="r1"/></sheets></workbook>`),
    'xl/_rels/workbook.xml.rels': relation('worksheet', 'sheet.xml'),
    'xl/sheet.xml': xml(`<worksheet xmlns="${SHEETS}"><sheetData>${lines.map(line => `<row>${line.map(cell).join('')}</row>`).join('')}</sheetData></worksheet>`),
  })
}
