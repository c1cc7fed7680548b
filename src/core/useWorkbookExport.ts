import { localAddress, saveFile } from '@/platform/files'
import { sendLock } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import { isPLVByType } from './mode'
import type { ApiResponse } from './request'
import { appDownloadFile } from './shell'

/**
 * What an export button does: asks for the workbook and saves it on the device under this name. A failure is only logged.
 *
 *   const exportRecords = useWorkbookExport('涵洞检查记录表.xlsx', () => CulvertApi.getCulvertExamineRecordPage({ isExcel: 1 }))
 */
export function useWorkbookExport(fileName: string, ask: () => Promise<ArrayBuffer | ApiResponse>) {
  const page = usePage()
  const { once } = sendLock()

  return () => once(async () => {
    const answer = await ask().catch((fault: unknown) => fault)
    if (!(answer instanceof ArrayBuffer)) return console.warn('导出失败', answer)
    const workbook = new Blob([answer])
    if (isPLVByType()) appDownloadFile(localAddress(workbook, page), fileName)
    else saveFile(workbook, fileName)
  })
}
