/*
 * Runs a list, a detail and a form page together in a browser, with the array `workshops` standing
 * in for the server. The list reads it through `pageFun`, and the form's `submitFun` writes to it.
 * Between pages the record travels as `item` in the "senderModel" event on the opener's channel.
 * The one test edits a record through the detail and then adds one straight from the list, so the
 * second half builds on the pages and data that the first half leaves.
 */
import { expect, test } from 'vitest'
import { page as screen, userEvent } from 'vitest/browser'
import { h, reactive } from 'vue'
import NxDetailView from '@/components/detail/NxDetailView.vue'
import type { DetailModel } from '@/components/detail/types'
import NxList from '@/components/listengine/NxList.vue'
import type { ListModel } from '@/components/listengine/types'
import { openPages, usePage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import NxAddView from './NxAddView.vue'
import type { AddModel } from './types'

interface Workshop { id: number; name: string; phone: string }
const workshops: Workshop[] = [{ id: 1, name: '石塘工区', phone: '0591' }]
const ok = (data: unknown) => Promise.resolve({ code: 200, data })
/**
 * Drops the two characters before the page's name: "w/List" becomes "List".
 */
const shown = () => openPages().map(({ route }) => route.slice(2))

const List = {
  setup() {
    // Each load hands out copies of the rows. A saved name therefore can't reach the list through
    // a shared object; it shows only once `pageFun` has been called again.
    const list = reactive<ListModel<Workshop>>({ pageFun: () => ok({ list: workshops.map(row => ({ ...row })), total: workshops.length }), detailUrl: '/w/Detail', addUrl: '/w/Edit', isAdd: true })
    return () => h(NxList as any, { modelValue: list }, { cell: ({ item }: { item: Workshop }) => h('p', item.name) })
  },
}
const Detail = {
  setup() {
    const detail = reactive<DetailModel<Workshop>>({ details: [], isBottom: true, editUrl: '/w/Edit', detailContent: item => [{ type: 5, label: item.name }, { type: 1, label: '电话', value: item.phone }] })
    usePage().opener.on('senderModel', ({ item }) => Object.assign(detail, { item, details: detail.detailContent!(item) }))
    return () => h(NxDetailView, { modelValue: detail })
  },
}
const Edit = {
  setup() {
    const { opener } = usePage()
    const fields = (item?: Workshop | null): AddModel['adds'] => [{ type: 1, label: '名称', rkey: 'name', require: true, value: item?.name }]
    const form = reactive<AddModel>({
      adds: fields(),
      eventChannel: opener,
      submitFun: (params) => {
        const old = workshops.find(({ id }) => id === params.id)
        // A new record has no `id` yet, so `find` gives nothing and the record is appended: with
        // one workshop stored it gets `id` 2.
        if (old) Object.assign(old, params)
        else workshops.push({ ...params, id: workshops.length + 1 } as Workshop)
        return ok(null)
      },
    })
    // The fields were first built without a record, so the list is built again once the record
    // arrives, now with its name as the value.
    opener.on('senderModel', ({ item }) => Object.assign(form, { item, adds: fields(item) }))
    return () => h(NxAddView, { modelValue: form })
  },
}

test('from the list to the detail, to the form and back, with the list up to date', async () => {
  const route = (path: string, component: object) => ({ path, title: path, load: async () => ({ default: component }) }) as never
  await openClient('county-1', '/w/List', [route('/w/List', List), route('/w/Detail', Detail), route('/w/Edit', Edit)])
  await screen.getByText('石塘工区').click()
  await expect.element(screen.getByText('0591')).toBeVisible()
  await screen.getByRole('button', { name: '编辑' }).click()
  await userEvent.fill(screen.getByRole('textbox', { name: '名称' }), '云溪工区')
  await screen.getByRole('button', { name: '保存' }).click()
  // An edit goes back two pages, past the detail; adding below goes back one. Both end on the
  // list.
  await expect.poll(shown).toEqual(['List'])
  await expect.element(screen.getByText('云溪工区')).toBeVisible()
  // The form has no field for the phone. It survives because the fields of `item` are sent along
  // with the new name.
  expect(workshops).toEqual([{ id: 1, name: '云溪工区', phone: '0591' }])

  await screen.getByRole('button', { name: '新增' }).click()
  await userEvent.fill(screen.getByRole('textbox', { name: '名称' }), '青坪工区')
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.poll(shown).toEqual(['List'])
  await expect.element(screen.getByText('青坪工区')).toBeVisible()
})
