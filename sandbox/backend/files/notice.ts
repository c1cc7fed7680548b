/**
 * Builds a PDF by hand as one growing string: the last piece of the path becomes the heading, the
 * fixed paragraphs become placed lines of text, and the lines of each page become one content
 * stream. All text goes in as hex digits, so the string holds only ASCII and its length is also
 * the byte offset that the PDF's cross-reference table needs.
 */
const hex = (text: string) => [...text].map(sign => sign.charCodeAt(0).toString(16).padStart(4, '0')).join('')

const line = (text: string, x: number, y: number, size: number) => `BT /F ${size} Tf ${x} ${y} Td <${hex(text)}> Tj ET`

const wrapped = (text: string, length: number) => text.match(new RegExp(`.{1,${length}}`, 'gu')) ?? []

const sheets = [
  ['各养护站、各乡镇公路管理站：', '　　汛期将至，为保障全县普通公路安全畅通，现就有关事项通知如下。', '一、排查范围', '　　全县国省干线、县乡村道及其桥梁、隧道、涵洞、边坡和漫水桥，重点是去年发生过塌方和水毁的路段。'],
  ['二、工作要求', '　　逐段逐点检查，现场拍照并填写记录；发现险情先设警示标志，再上报县公路养护中心。', '　　桥梁看基础冲刷和伸缩缝，隧道看渗水和排水沟，边坡看裂缝和落石。'],
  ['三、时间安排', '　　本月底前完成第一轮排查，此后每次强降雨后复查一次，直到汛期结束。', '　　联系人：林晓舟', '　　云溪县公路养护中心'],
]

/**
 * A notice as offices send them: three pages, in a font that the document names but doesn't bring along.
 * The file's name is its heading.
 */
export function drawNotice(path: string): Uint8Array {
  const title = path.split('/').at(-1)!.replace(/\.pdf$/i, '')
  // Only the first page has the heading, so its paragraphs start at 650 and not at 750. A
  // full-width sign is as wide as the font size: 27 signs of 16 points from x = 80 end at 512,
  // within the page's 595.
  const pages = sheets.map((paragraphs, i) => [
    ...i ? [] : wrapped(title, 20).map((part, row) => line(part, 80, 750 - row * 32, 22)),
    ...paragraphs.flatMap(text => wrapped(text, 27)).map((part, row) => line(part, 80, (i ? 750 : 650) - row * 32, 16)),
    line(`${i + 1}`, 290, 50, 12),
  ].join('\n'))
  // An object's number is its place in this list plus one, and the references are written out by
  // hand. The pages take 6, 8 and 10 and their contents 7, 9 and 11, so another object before them
  // would shift these numbers.
  const objects = [
    '<</Type /Catalog /Pages 2 0 R>>',
    `<</Type /Pages /Count ${pages.length} /Kids [${pages.map((_, i) => `${6 + i * 2} 0 R`).join(' ')}]>>`,
    '<</Type /Font /Subtype /Type0 /BaseFont /SimSun /Encoding /UniGB-UCS2-H /DescendantFonts [4 0 R]>>',
    '<</Type /Font /Subtype /CIDFontType2 /BaseFont /SimSun /CIDSystemInfo <</Registry (Adobe) /Ordering (GB1) /Supplement 2>> /DW 1000 /W [1 95 500] /FontDescriptor 5 0 R>>',
    '<</Type /FontDescriptor /FontName /SimSun /Flags 6 /FontBBox [0 -141 1000 859] /ItalicAngle 0 /Ascent 859 /Descent -141 /CapHeight 683 /StemV 80>>',
    ...pages.flatMap((content, i) => [
      `<</Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Resources <</Font <</F 3 0 R>>>> /Contents ${7 + i * 2} 0 R>>`,
      `<</Length ${content.length}>> stream\n${content}\nendstream`,
    ]),
  ]
  let file = '%PDF-1.4\n'
  const places = objects.map((object, i) => {
    const place = file.length
    file += `${i + 1} 0 obj\n${object}\nendobj\n`
    // A cross-reference entry must be exactly 20 bytes long, which is why a space stands before
    // the line break.
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const index = file.length
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}trailer <</Size ${objects.length + 1} /Root 1 0 R>>\nstartxref\n${index}\n%%EOF\n`
  return Buffer.from(file, 'latin1')
}
