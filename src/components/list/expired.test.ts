/*
 * Opens a page that depends on a message from its opener, goes back, and goes forward again, when
 * nobody sends that message. The same steps run for a form, an assembly form, a detail view and
 * two uses of `Loaded`; each must show the expired notice, send nothing and lead back to the list.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, reactive, ref, type Component, type VNode } from 'vue'
import AssembleAdd from '@/components/assemble/AssembleAdd.vue'
import NxDetailView from '@/components/detail/NxDetailView.vue'
import NxAddView from '@/components/form/NxAddView.vue'
import { goBack, openPage, openPages, usePage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import Loaded from './Loaded.vue'

const send = vi.fn(async () => ({ code: 200, data: '石塘桥' }))
/**
 * Without the message the form and detail models are empty, which is the state they are in after
 * going forward.
 */
const rows = (name?: string) => name ? [{ type: 1 as const, label: name }] : []
const shown = { default: ({ data }: { data: string }) => data }

// In the last case the content ignores the message, so the route itself says with `needsOpener`
// that the page can't stand without its opener.
test.each<[name: string, draw: (sent?: string) => VNode, needsOpener?: boolean]>([
  ['form', sent => h(NxAddView, { modelValue: reactive({ adds: rows(sent), submitFun: send }) })],
  ['assemble', sent => h(AssembleAdd, { modelValue: reactive({ adds: rows(sent), submitFun: send }) })],
  ['detail', sent => h(NxDetailView, { modelValue: reactive({ details: rows(sent), isBottom: true, deleteFun: send }) })],
  ['loaded', sent => h(Loaded as Component, { ask: send, needs: () => sent }, shown)],
  ['route', () => h(Loaded as Component, { ask: send }, shown), true],
])("%s: back and forward again, a page without its opener's message sends nothing and offers the way back", async (name, draw, needsOpener) => {
  const Sent = {
    setup() {
      const sent = ref<string>()
      usePage().opener.on('senderModel', given => sent.value = given)
      return () => draw(sent.value)
    },
  }
  await openClient('county-1', '/t/List', [
    { path: '/t/List', title: '列表', load: async () => ({ default: { render: () => '列表' } }) },
    { path: `/t/${name}`, title: name, needsOpener, load: async () => ({ default: Sent }) },
  ])
  ;(await openPage(`/t/${name}`)).emit('senderModel', '石塘桥')
  await expect.element(screen.getByText('石塘桥').first()).toBeVisible()
  await goBack()
  // `Loaded` asks when it first opens; clearing leaves the calls made after going forward.
  send.mockClear()
  history.forward()
  await expect.element(screen.getByText('页面已失效，请返回后重新打开')).toBeVisible()
  await screen.getByRole('button', { name: '返回上一页' }).click()
  await expect.poll(openPages).toHaveLength(1)
  expect(send).not.toHaveBeenCalled()
})
