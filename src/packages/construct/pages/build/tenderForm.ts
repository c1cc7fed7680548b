/*
 * Builds the state of the tender tab from a stored project: fixed rows on top and one small form
 * per bid section. Leaving the count row adds or drops section forms, and that row's keyFun
 * gathers them into lotList for sending. Folding a section affects only what `shown()` returns,
 * not what is collected.
 */
import { reactive, shallowReactive } from 'vue'
import { toast } from '@/platform/messages'
import { difference, percentage } from '../../money'
import { formRows, leadingCount, rowOf, whenLeft, workOut } from '../../pieces/fields'
import type { BidSection, BuildProject } from '../../records'
import { sectionFields, sectionTitle, tenderFields } from './ledgerFields'

const MOST_SECTIONS = 10

/**
 * `percentage` takes the part first, hence the swapped arguments: a price of 120 with 30 paid
 * gives '90' unpaid and '25' per cent.
 */
function sectionForm(stored: BidSection, index: number, isOpen = false) {
  const rows = formRows(sectionFields, stored)
  workOut(rows, ['build05', 'build07'], { build08: difference, build09: (price, paid) => percentage(paid, price) })
  workOut(rows, ['supervision03', 'supervision04'], { supervision05: difference })
  const head = reactive({ type: 9 as const, label: sectionTitle(index), value: index, isOpen })
  return {
    shown: () => head.isOpen ? [head, ...rows] : [head],
    /** What the stored section holds beyond these rows stays. */
    collect: () => ({ ...stored, ...Object.fromEntries(rows.filter(row => row.key).map(row => [row.key, row.value])) }),
  }
}

/** The second tab of the ledger form: agent, designer and the bid sections. `rows` send all of it, `shown()` is what is drawn. */
export function tenderForm(project: Partial<BuildProject> = {}) {
  // A project without sections gets one empty section, so the count starts at 1 or more. The count
  // row is filled from this list and not from the stored lotNum.
  const stored = project.lotList?.length ? project.lotList : [{}]
  const sections = shallowReactive(stored.map((section, index) => sectionForm(section, index, index === 0)))
  const rows = formRows(tenderFields, { ...project, lotNum: sections.length })
  workOut(rows, ['designMoney01', 'designMoney02'], { designMoney03: difference })

  const count = rowOf(rows, 'lotNum')
  // Both values come from the existing sections, so a count that was typed but not yet applied
  // cannot disagree with the list sent.
  count.keyFun = () => ({ lotNum: String(sections.length), lotList: sections.map(section => section.collect()) })
  whenLeft(rows, 'lotNum', () => {
    const wanted = leadingCount(count.value)
    if (wanted < 1 || wanted > MOST_SECTIONS) toast(`标段数量需介于1-${MOST_SECTIONS}之间`)
    else {
      // Drops the sections from the end and does nothing when the count grows. Data of dropped
      // sections is gone: going from 3 to 2 and back to 3 gives an empty third one.
      sections.splice(wanted)
      while (sections.length < wanted) sections.push(sectionForm({}, sections.length))
    }
    // Runs after a refusal as well, which puts the former count back, and turns an accepted '2.7'
    // into '2'.
    count.value = String(sections.length)
  })

  return { rows, shown: () => [...rows, ...sections.flatMap(section => section.shown())] }
}
