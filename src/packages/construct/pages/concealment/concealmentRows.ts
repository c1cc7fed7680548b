import { reactive } from 'vue'
import type { AssembleDetailDescriptor, DetailMore } from '@/components/assemble/types'
import type { ApiResponse } from '@/core/request'
import { openPage } from '@/platform/pages'
import { choice, longText, optionRowOf, photos, prompted, required, rowsFor, text } from '../../pieces/fields'
import type { ConcealmentRecord, ConstructRecord, ConstructType } from '../../siteRecords'
import { projectForm } from '../construct/projectForm'
import { dayOf, headRow, projectDetails, spacer } from '../construct/projectRows'

const folded = { moreText: '点击下拉展示更多', isArrow: true }
const unfolded = { moreText: '', isArrow: false }

/** A concealed work, and below it its project, which a tap shows and hides. */
export function concealmentDetails(work: ConcealmentRecord) {
  const rows: AssembleDetailDescriptor[] = reactive<AssembleDetailDescriptor[]>([
    headRow('隐蔽工程'),
    // A blank, or the missing value would be drawn as a dash.
    { type: 2, label: dayOf(work), value: '\u00A0' },
    { type: 2, label: '名称', value: work.name },
    { type: 6, label: '内容', value: work.content },
    { type: 4, label: '图片', value: work.picUrls },
    spacer(),
    { type: 7, label: '所属项目', labelColor: '#404040', labelCss: { fontSize: '15px', fontWeight: 400 }, ...folded, moreFun: toggle },
  ])
  const own = rows.length

  function toggle(head: DetailMore) {
    const opens = rows.length === own
    Object.assign(head, opens ? unfolded : folded)
    rows.splice(own, Infinity, ...opens ? projectDetails(work.constructMesg ?? {}) : [])
  }
  return rows
}

/** The rows of a new concealed work. Its project is chosen from their list or made on the spot, which `created` hears. */
export function concealmentForm(types: ConstructType[], created: (project: ConstructRecord) => void) {
  let constructId: number | undefined
  const rows = rowsFor([
    required(prompted(choice('所属项目', 'cName', [], { isConfirm: true, mayOpen: chooseProject, keyFun: () => ({ constructId }) }))),
    { type: 103, label: '如没有所属项目，点击新建在建项目', button: '+ 新建', buttonFun: createProject },
    required(prompted(text('名称', 'name'))),
    longText('隐蔽内容', 'content', 200, '请输入关于的内容信息'),
    { ...photos('请选择图片上传', 'files'), bgColor: '#F7F9FC' },
  ])

  function take({ id, name }: ConstructRecord) {
    constructId = id
    optionRowOf(rows, 'cName').value = name || '-'
  }
  /** A page stands in for the row's picker. */
  function chooseProject() {
    void openPage('/packages/construct/pages/construct/constructList', { construct: take }).then(list => list.emit('selected', { selected: true }))
    return false
  }
  async function createProject() {
    const form = await openPage('/packages/construct/components/AssembleAdd', {
      response({ data }: ApiResponse<ConstructRecord>) {
        take(data)
        created(data)
      },
    })
    form.emit('assembleAdd', { listItem: projectForm(types) })
  }
  return rows
}
