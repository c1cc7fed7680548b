/*
 * Builds the form fields that choose which kinds an issued task covers: two choices, a tab bar and
 * one checklist per kind. Both choices feed `tick`, which rewrites the choices and the tabs and
 * then calls `show`; `show` leaves visible just the checklist of the open tab. The reactive fields
 * themselves are the state, so the caller needs no other link between them.
 */
import { reactive } from 'vue'
import type { Option } from '@/components/fields/options'
import type { ChecklistField, ChoiceField, TabsField } from '@/components/form/types'
import { checklistTabs } from '../checkItems'
import { kinds } from '../kinds'
import { allKinds, allTick, optionOf, tabOf, type EditModel } from './editModel'
import type { FormLists } from './formLists'

/**
 * Options carry a kind's key while the server takes its code, so slope and tunnel become "1,3". A
 * value that is no kind's key would throw here.
 */
const zdTypeOf = (ticked: Option[]) => ticked.map(({ value }) => kinds.find(({ key }) => key === value)!.code).join(',')

/** "全部", the ticked kinds, their tabs and the checklists, which follow each other. */
export function kindFields(lists: FormLists, edited: EditModel | null) {
  const options = kinds.map(optionOf)

  const all = reactive<ChoiceField>({
    type: 6, label: '重点巡查', labelTip: '（请先选择类型）', isSingle: false, columns: [allKinds], divline: false,
    pickerFun: ({ moreValue }) => tick(moreValue?.length ? options : []),
  })
  const choice = reactive<ChoiceField>({
    type: 6, isSingle: false, columns: options,
    pickerFun: ({ moreValue }) => tick(moreValue ?? []),
    rkeyFun: ({ moreValue }) => moreValue?.length ? { zdType: zdTypeOf(moreValue) } : null,
  })
  const tabs = reactive<TabsField>({ type: 22, changeFun: (_, { busType }) => show(busType) })
  const checklists = kinds.map(kind => ({
    kind,
    field: reactive<ChecklistField>({
      type: 24, ...checklistTabs(kind, lists), inspectData: edited?.[`${kind.key}InspectData`] ?? lists.templates[kind.key],
    }),
  }))

  function show(key?: string) {
    tabs.value = key
    for (const { kind, field } of checklists) field.hidden = kind.key !== key
  }

  function tick(ticked: Option[]) {
    choice.moreValue = [...ticked]
    all.moreValue = allTick(ticked)
    tabs.tabs = ticked.map(tabOf)
    tabs.hidden = !ticked.length
    // The first ticked kind opens. With nothing ticked the key is undefined, which matches no kind
    // and hides every checklist.
    show(ticked[0]?.value)
  }
  // Brings all fields into step before they are returned; without an edited task, every kind
  // starts ticked.
  tick(edited?.inspectTypes ?? options)

  return { choices: [all, choice], tabs, checklists }
}
