/** A piece of a text that is drawn in its own way; `MarkedText` draws a list of them. */
export interface TextPiece { text: string; color?: string; bold?: boolean }

function mark(pieces: TextPiece[], keyword: string | null | undefined, style: Omit<TextPiece, 'text'>) {
  if (!keyword) return pieces
  return pieces.flatMap((piece) => {
    if (piece.color) return piece
    return piece.text.split(keyword)
      .flatMap((text, i) => i ? [{ text: keyword, ...style }, { text }] : { text })
      .filter(({ text }) => text)
  })
}

type Text = string | number | null | undefined
const plain = (text: Text): TextPiece[] => [{ text: String(text ?? '') }]

export const highlightKeyword = (text: Text, keyword?: string | null) => mark(plain(text), keyword, { color: '#1CC218', bold: true })

export const colorKeyword = (text: Text, keyword?: string | null) => mark(plain(text), keyword, { color: '#64a45f' })

/** Later keywords are looked for only in what is still unmarked. */
export const colorKeywords = (text: Text, keywords: string[], color: string) =>
  keywords.reduce((pieces, keyword) => mark(pieces, keyword, { color }), plain(text))
