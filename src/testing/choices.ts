import { expect } from 'vitest'
import { top } from './screen'
import { confirmWheel } from './wheels'

/** The `DropButton` or `ChoiceButton` with this label. */
export const choice = (label: string) => top().getByRole('button', { name: new RegExp(`^${label} `) })

export const hasChosen = (label: string, text: string) => expect.poll(() => choice(label).query()?.textContent).toBe(text)

/** Opens its wheels, turns them to an option, and confirms. */
export async function choose(label: string, option?: string) {
  await choice(label).click()
  await confirmWheel(option)
}
