import { reactive } from 'vue'
import type { AssembleDetailDescriptor, AssembleListModel } from '@/components/assemble/types'
import type { ConstructRecord, SiteEntry } from '../../siteRecords'
import { accent, dayOf, spacer } from './projectRows'

/** All progress entries or all concealed works of a project, as the page that lists them is told. */
export interface SubList { item: AssembleListModel<SiteEntry> & { listTitle: string }; isProgress: boolean }

const subList = (datas: SiteEntry[], isProgress: boolean): SubList => ({
  item: reactive({ listTitle: isProgress ? '工程进度' : '隐蔽工程', datas, pageFun: async () => ({ code: 200, data: datas }) }),
  isProgress,
})

/** The newest progress entry and the newest concealed work, where the project has any; each leads to all of its kind. */
export function latestEntries({ progressList, concealmentList }: ConstructRecord, showAll: (list: SubList) => void) {
  const rows: AssembleDetailDescriptor[] = []
  if (progressList?.length) {
    const [latest] = progressList
    const progress = latest.progress ?? 0
    rows.push(
      spacer(),
      { type: 7, label: '最新进度', labelColor: accent, moreFun: () => showAll(subList(progressList, true)) },
      { type: 103, label: '完成进度', progress, value: `${progress}%`, bgColor: `${accent}12` },
      { type: 2, label: '时间', value: dayOf(latest) },
      { type: 6, label: '内容', value: latest.content },
      { type: 4, label: '图片', value: latest.picUrls },
    )
  }
  if (concealmentList?.length) {
    const [latest] = concealmentList
    rows.push(
      spacer(),
      { type: 7, label: '最新隐蔽工程', labelColor: accent, moreFun: () => showAll(subList(concealmentList, false)) },
      { type: 2, label: '日期', value: dayOf(latest) },
      { type: 6, label: '内容', value: latest.content },
      { type: 4, label: '图片', value: latest.picUrls },
    )
  }
  return rows
}
