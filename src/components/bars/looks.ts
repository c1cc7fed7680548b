/** Looks of the buttons in the bottom bars of record pages. */
const looks: Record<string, { color: string; border?: boolean }> = {
  cancel: { color: '#2E5BFE', border: true },
  submit: { color: '#2E5BFE' },
  delete: { color: '#E54857', border: true },
  end: { color: '#E54857' },
  info: { color: '#6B7485', border: true },
}
export const lookOf = (type?: string) => looks[type ?? ''] ?? looks.submit
