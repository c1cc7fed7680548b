/*
 * Runs the same taps on the tick list and on the cards, which must choose alike. `taps` plays the
 * parent: it writes the emitted values back into the props, then notes the choice after each tap
 * and what `onCheckChange` told.
 */
import { expect, test } from 'vitest'
import { page as screen } from 'vitest/browser'
import { reactive, type Component } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import NxCardChoice from './NxCardChoice.vue'
import NxFormChoice from './NxFormChoice.vue'
import type { Option } from './options'

const columns = ['甲', '乙', '丙'].map((name, i) => ({ name, value: i + 1 }))

/** Taps options one after the other and tells what is chosen after each tap. */
async function taps(component: Component, given: object, ...names: string[]) {
  const heard: string[] = []
  const props: Record<string, any> = reactive({
    'columns': columns.map(column => ({ ...column })), 'label': '级别', ...given,
    'onUpdate:singleValue': (value: Option | null) => { props.singleValue = value },
    'onUpdate:moreValue': (value: Option[]) => { props.moreValue = value },
    'onCheckChange': ({ item, index, checkDatas }: any) => heard.push(`${item.name}${index}${checkDatas.map((option: Option) => option.name).join('')}`),
  })
  const { unmount } = mountOnPage(component, props)
  const chosen: string[] = []
  for (const name of names) {
    await screen.getByRole(props.isSingle === false ? 'checkbox' : 'radio', { name }).click()
    // An empty single choice reads "-", an empty multiple one "".
    chosen.push((props.isSingle === false ? props.moreValue ?? [] : [props.singleValue]).map((option: Option | null) => option?.name ?? '-').join(''))
  }
  unmount()
  return { chosen, heard }
}

test.each([['a tick list', NxFormChoice], ['cards', NxCardChoice]] as [string, Component][])('taps on %s choose, exchange and give back options', async (_, component) => {
  expect((await taps(component, {}, '甲', '乙', '乙')).chosen).toEqual(['甲', '乙', '-'])
  // Either prop keeps a single choice from being given back.
  for (const stays of [{ choice: true }, { require: true }]) expect((await taps(component, stays, '甲', '甲')).chosen).toEqual(['甲', '甲'])
  const several = await taps(component, { isSingle: false, require: true }, '乙', '甲', '乙', '甲')
  // Chosen options stand in the order of the taps, not of the columns: "乙甲". The last tap would
  // leave nothing, so `require` keeps "甲", but the tap is still told.
  expect(several).toEqual({ chosen: ['乙', '乙甲', '甲', '甲'], heard: ['乙1乙', '甲0乙甲', '乙1甲', '甲0甲'] })
  expect((await taps(component, { isSingle: false }, '乙', '乙')).chosen).toEqual(['乙', ''])
})
