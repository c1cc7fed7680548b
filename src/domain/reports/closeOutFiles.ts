import { onUnmounted, shallowReactive } from 'vue'
import { storedAddress } from '@/components/media/entries'
import { isOHH5 } from '@/core/mode'
import { appDownloadFile } from '@/core/shell'
import { parseMessage } from '@/core/shell/bridge'
import { getFileName } from '@/core/text/PathUtil'
import { DocumentFault, openDocument, releaseLocal } from '@/platform/files'
import { sendLock } from '@/platform/lock'
import { ask, toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { download } from '@/platform/request'
import type { RoadReport } from './records'

export interface CloseOutFile { url: string; name: string }

export interface DownloadRules {
  loading: string
  /** The one shell that downloads by itself is asked to. */
  byShell?: boolean
  /** A downloaded file opens at once. */
  opens?: boolean
  unopened: string
}

/** Paths and names go by their place, also past an empty one. */
export function closeOutFiles({ dealFile, dealFileName }: Partial<RoadReport>): CloseOutFile[] {
  const names = dealFileName?.split(';') ?? []
  return (dealFile?.split(';') ?? []).flatMap((path, at) => path ? { url: storedAddress(path), name: names[at] || getFileName(path) } : [])
}

/** A tap downloads a file, and the next one opens it. What was downloaded is kept as long as the page. */
export function useDownloads(rules: DownloadRules) {
  const page = usePage()
  const kept = shallowReactive(new Map<string, string>())
  onUnmounted(() => kept.forEach(local => releaseLocal(local)))
  const failed = () => toast('下载失败', { icon: 'error' })

  function view({ url, name }: CloseOutFile) {
    return openDocument(kept.get(url)!, { name, menu: true })
      .catch(fault => toast(fault instanceof DocumentFault && fault.unsupported ? '文件类型不支持' : rules.unopened, { icon: 'error' }))
  }

  function askShell({ url, name }: CloseOutFile) {
    // Without a mask: a shell that never answers must not lock the page.
    page.showLoading(rules.loading, false)
    appDownloadFile(url, name, (text) => {
      page.hideLoading()
      const reply = parseMessage(text)
      if (reply && !reply.data) toast('下载成功，请到文档中查看')
      else failed()
    })
  }

  async function fetchFile(file: CloseOutFile) {
    page.showLoading(rules.loading)
    const got = await download(file.url, part => console.log('下载进度', part)).catch(fault => console.warn('下载失败', fault))
    page.hideLoading()
    if (page.gone) return releaseLocal(got?.url)
    if (got?.status !== 200) {
      releaseLocal(got?.url)
      return failed()
    }
    kept.set(file.url, got.url)
    toast('下载成功')
    if (rules.opens && page.isTop()) void view(file)
  }

  const isKept = ({ url }: CloseOutFile) => kept.has(url)
  const { once } = sendLock()
  const tap = (file: CloseOutFile) => once(async () => {
    if (await ask({ title: '提示', text: `文件: ${file.name}`, confirm: isKept(file) ? '查看' : '下载' }) !== 'confirm') return
    if (isKept(file)) void view(file)
    else if (rules.byShell && isOHH5()) askShell(file)
    else await fetchFile(file)
  })
  return { isKept, tap }
}
