import { expect } from 'vitest'
import { topPage } from '@/platform/pages'
import { answerChooser, pictureFile } from '@/testing/files'
import { button, cell, shows, top } from '@/testing/screen'

export * from '@/testing/screen'

/** What the tests of this feature do as its users. */
export const equipment = '/packages/deviceManage/pages/'
export const material = '/packages/deviceManageVL/pages/'

export async function addPhoto() {
  answerChooser([await pictureFile()])
  await button('添加').click()
  await expect.element(button('查看图片').first()).toBeVisible()
}

/** Picks the asset with this code for the form on top. */
export async function pickAsset(code: string) {
  const form = topPage()!.title.value
  await cell('资产名称').click()
  await shows('选择资产')
  await top().getByRole('searchbox').fill(code)
  await top().getByRole('radio', { name: code }).click()
  await button('确定').click()
  await shows(form)
}
