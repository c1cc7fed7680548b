import { useToken } from '@/core/session'

/** The file server's address, which stands before stored relative paths. */
const filePrefix = () => String(useToken().loginData.systemDomain ?? '')

export const isHttpUrl = (text?: string | null) => /^https?:\/\//.test(text ?? '')

/** A stored path behind the file server's address; a whole address stands. */
export function fileAddress(path: string) {
  if (isHttpUrl(path)) return path
  return `${filePrefix().replace(/\/$/, '')}${path.startsWith('/') ? '' : '/'}${path}`
}

/** The entries of a stored file list ("a.jpg;b.jpg"), as addresses unless `prefix` is false. */
export function splitFileUrls(files?: string | null, prefix = true) {
  if (!files) return []
  // Blanks around an entry go. Those inside are part of the file's name, which an edit sends back.
  const entries = files.split(';').map(entry => entry.trim())
  // A list that ends in ";" names no further file.
  return prefix ? entries.filter(Boolean).map(fileAddress) : entries
}

export const stripSystemDomain = (address: string) => address.replace(filePrefix(), () => '')

export const joinRelativePaths = (addresses?: string[] | null, strip = true) =>
  (addresses ?? []).map(address => strip ? stripSystemDomain(address) : address).join(';')

/** Only the files that are on the server already. */
export const joinRemotePaths = (addresses?: string[] | null) => joinRelativePaths((addresses ?? []).filter(isHttpUrl))

export const getFileName = (path?: string | null) => (path ?? '').split('/').at(-1)!

/** The Base64 text of a data URL; any other text unchanged. */
export const getBase64Payload = (text?: string | null) => (text ?? '').split(';base64,').at(-1)!
