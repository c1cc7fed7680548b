import { isAndroidH5, isMTByType } from '@/core/mode'
import { openFile, openFileBase64, previewFile } from '@/core/shell'
import { getFileName } from '@/core/text/PathUtil'
import { DocumentFault, openDocument, readAsBase64, releaseLocal, saveFile, type PickedFile } from '@/platform/files'
import { ask, toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { download } from '@/platform/request'
import { storedAddress, type MediaEntry } from './entries'

/** Shows a file over the page. */
async function view(path: string, name: string) {
  try {
    await openDocument(path, { name, menu: true })
  } catch (fault) {
    toast(fault instanceof DocumentFault && fault.unsupported ? '文件类型不支持' : '打开失败，暂不支持该格式', { icon: 'error' })
  }
}

/** The app around the client as the viewer of a file just chosen: whether it is that here, and what it calls a file without a name. */
export interface OuterViewer { shows(): boolean; unnamed: string }
/** The web views of these shells show no local files. */
const shellViewer: OuterViewer = { shows: () => isMTByType() && !isAndroidH5(), unnamed: 'aaa.data' }

/**
 * Opens a stored or picked file. Usually it asks first, and saves a stored one on the device; `direct` shows either at once.
 * The native shell has a viewer of its own.
 */
export function useFileOpener(direct: () => boolean | undefined, outer = shellViewer) {
  const page = usePage()
  const agreed = async (text: string, confirm: string) => await ask({ title: '提示', text, confirm }) === 'confirm'

  /** The file from the server, or nothing when it can't be had. */
  async function fetchFile(url: string, text?: string) {
    page.showLoading(text)
    try {
      const got = await download(url, part => console.log('下载进度', part))
      if (got.status === 200) return got
      releaseLocal(got.url)
      console.warn('下载失败', got.status)
    } catch (fault) {
      console.warn('下载失败', fault)
    } finally {
      page.hideLoading()
    }
  }

  async function showStored(url: string, name: string) {
    if (isMTByType()) return openFile(url)
    const got = await fetchFile(url)
    // Whoever has gone on meanwhile isn't disturbed.
    if (got && page.isTop()) await view(got.url, name)
    releaseLocal(got?.url)
  }

  async function saveStored(url: string, name: string) {
    if (!await agreed(`文件: ${name}`, '下载')) return
    if (isMTByType()) return previewFile(url)
    const got = await fetchFile(url, '正在下载...')
    if (!got) return toast('下载失败', { icon: 'error' })
    releaseLocal(got.url)
    saveFile(got.file, name)
    toast('下载成功')
  }

  async function openPicked(file: PickedFile) {
    if (!direct()) {
      if (!await agreed('仅支持部分格式在线查看，不支持的格式需要下载后使用对应软件打开', '知道了')) return
    } else if (outer.shows()) {
      return openFileBase64(await readAsBase64(file), file.name || outer.unnamed)
    }
    return view(file.path, file.name)
  }

  return (entry: MediaEntry) => typeof entry !== 'string' ? openPicked(entry as PickedFile) : (direct() ? showStored : saveStored)(storedAddress(entry), getFileName(entry))
}
