/** What a JSON text holds, or `otherwise` where it can't be read: never stored, cut off, no JSON at all. */
export function parseJson(text: unknown, otherwise?: unknown): any {
  try {
    return JSON.parse(String(text))
  } catch {
    return otherwise
  }
}
