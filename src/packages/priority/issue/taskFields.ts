import { reactive } from 'vue'
import type { AddDescriptor, TapField } from '@/components/form/types'
import { pathsOf } from '@/components/media/entries'
import { formatNow } from '@/core/text/TimeUtil'
import type { LowArea } from '../records'
import type { EditModel } from './editModel'

export const nameOf = (area: LowArea) => area.areaName || area.name || ''

/** Lets the user choose among the areas, and gives the choice to `take`. */
export type AreaChooser = (current: LowArea[], take: (chosen?: LowArea[] | null) => void) => void

function areaField(offered: LowArea[], chosen: LowArea[], choose: AreaChooser) {
  const field = reactive<TapField>({
    type: 14, label: '行政区划', placeholder: '请选择', require: true, hidden: !offered.length,
    clickFun: ({ data }) => choose(data, take),
    rkeyFun: ({ data }) => ({ areaList: (data as LowArea[]).map(({ areaid }) => areaid) }),
  })
  function take(areas?: LowArea[] | null) {
    field.data = areas ?? []
    field.value = (areas ?? []).map(nameOf).join(', ')
  }
  take(chosen)
  return field
}

/** The rows of the issue form above the kinds. */
export const taskFields = (areas: LowArea[], edited: EditModel | null, choose: AreaChooser): AddDescriptor[] => [
  areaField(areas, edited?.areaListData ?? areas, choose),
  { type: 1, label: '任务名称', placeholder: '请输入任务名称', rkey: 'taskName', require: true, value: edited?.taskName },
  {
    type: 3, label: '下达时间', rkey: 'giveTime', require: true, datetype: 'date', timeFormat: 'YYYY-MM-DD',
    value: edited ? edited.issueTime : formatNow('YYYY-MM-DD'),
  },
  { type: 4, label: '任务描述', placeholder: '请输入任务描述', rkey: 'taskDescribe', maxlength: 200, value: edited?.taskDesc },
  { type: 8, label: '图片', value: edited?.data.picUrl, rkeyFun: ({ picUrl, files }) => ({ picUrl, picList: files }) },
  // As `files`: in `value` a comma in a file's name would cut its path in two.
  { type: 16, label: '文件', files: pathsOf(edited?.data.fileUrl), showEmpty: !!edited, rkeyFun: ({ fileUrl, files }) => ({ fileUrl, fileList: files }) },
]
