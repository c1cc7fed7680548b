/*
 * Mounts a whole form with one card group and works it by taps and typing, as a user would. The
 * cards are plain records shared with the form, so the tests can change them directly, and what
 * the form collects shows what the group kept. The first test follows one group through folding,
 * refusal and changed verdicts; the second looks at the hooks and at the group's own check.
 */
import { expect, test, vi } from 'vitest'
import { page as screen, userEvent } from 'vitest/browser'
import { reactive } from 'vue'
import { answerChooser, pictureFile } from '@/testing/files'
import { said } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import NxAddView from './NxAddView.vue'
import type { AddModel, CardGroup, FormCard, FormParams, MediaField } from './types'

const verdicts = [{ name: '正常', value: 1 }, { name: '异常', value: 2 }]
/**
 * A card that starts at 正常. Its two fields belong to the verdict 异常, and the text is required
 * there.
 */
const part = (name: string): FormCard => ({
  head: { label: name, columns: verdicts, choice: true, value: verdicts[0] },
  showCellName: '异常',
  adds: [{ type: 1, label: `${name}缺损`, require: true }, { type: 8, label: '图片', isRow: true }],
  data: { name },
})

test('a card asks for more where something is wrong, and keeps what was entered while it is folded', async () => {
  let view!: { generateViewParams(): Promise<FormParams | null> }
  const items = reactive([part('桥面'), part('护栏')])
  const form = reactive<AddModel>({
    adds: [{
      type: 15,
      label: '巡查内容',
      cardGroup: { title: '巡查内容', items },
      // One row for each card: its name, verdict, text and number of photos. The last two are
      // undefined as long as nothing was entered.
      rkeyFun: field => ({ parts: field.cardGroup.items.map(({ head, adds, data }) => [data.name, head.value?.name, adds[0].value, (adds[1] as MediaField).files?.length]) }),
    }],
  })
  const { root } = mountOnPage(NxAddView, { modelValue: form, ref: (made: any) => { if (made) view = made } })
  const fold = screen.getByRole('button', { name: '巡查内容' })
  const wrong = (at: number) => screen.getByRole('radio', { name: '异常' }).nth(at)
  const box = screen.getByRole('textbox', { name: '桥面缺损' })

  // A group that was never opened isn't looked at.
  items[1].head.value = verdicts[1]
  // The second card stands at 异常 with its required text empty, so a check of the group would give
  // null here.
  expect((await view.generateViewParams())?.parts[1]).toEqual(['护栏', '异常', undefined, undefined])

  await fold.click()
  await expect.element(screen.getByRole('textbox', { name: '护栏缺损' })).toBeVisible()
  // Back at 正常, the second card needs no text, which leaves 桥面缺损 as the one thing missing.
  await screen.getByRole('radio', { name: '正常' }).nth(1).click()
  await wrong(0).click()
  await expect.element(box).toBeVisible()
  // Where something is missing, the group opens by itself.
  await fold.click()
  // The box has to be gone first; otherwise its being visible below would not show that the
  // refusal opened the group.
  await expect.element(box).not.toBeInTheDocument()
  expect(await view.generateViewParams()).toBeNull()
  expect(said()).toBe('请输入桥面缺损')
  await expect.element(box).toBeVisible()

  await userEvent.fill(box, '坑槽')
  answerChooser([await pictureFile()])
  await screen.getByRole('button', { name: '添加' }).click()
  await expect.poll(() => root.querySelectorAll('img[src^="data:"]').length).toBe(1)

  // Folding the group, folding the card by its head, and another choice and back: all keep the photo.
  await fold.click()
  await expect.element(box).not.toBeInTheDocument()
  await fold.click()
  await screen.getByText('桥面', { exact: true }).click()
  await expect.element(box).not.toBeInTheDocument()
  await screen.getByText('桥面', { exact: true }).click()
  await screen.getByRole('radio', { name: '正常' }).nth(0).click()
  await expect.element(box).not.toBeInTheDocument()
  await wrong(0).click()
  // A second tap on the chosen verdict must not take it back: 异常 is still collected below.
  await wrong(0).click()
  expect(await view.generateViewParams()).toEqual({ parts: [['桥面', '异常', '坑槽', 1], ['护栏', '正常', undefined, undefined]] })
})

test('the form hears of the fields inside a card, and the group has a check of its own', async () => {
  const card = part('桥面')
  card.head.value = verdicts[1]
  card.adds = [{ type: 1, label: '缺损', require: true, isWatch: true, isBlur: true }]
  // What the mounted group writes through the reactive form lands on this same object, so its
  // `fullFunc` can be read from here.
  const cardGroup: CardGroup = { title: '巡查内容', items: [card] }
  const [valueWatchFun, valueBlurFun] = [vi.fn(), vi.fn()]
  mountOnPage(NxAddView, { modelValue: reactive<AddModel>({ adds: [{ type: 15, cardGroup }], valueWatchFun, valueBlurFun }) })
  await screen.getByRole('button', { name: '巡查内容' }).click()
  expect(await cardGroup.fullFunc!(true)).toBe(false)
  await userEvent.fill(screen.getByRole('textbox', { name: '缺损' }), '坑槽')
  // Leaving the box is what calls the blur hook.
  await userEvent.tab()
  for (const hook of [valueWatchFun, valueBlurFun]) expect(hook).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ label: '缺损', value: '坑槽' }))
})
