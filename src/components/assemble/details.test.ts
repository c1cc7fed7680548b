/*
 * Mounts the detail rows in a browser and compares the text of each drawn card with what its rows
 * hold. The list of rows is reactive, so a row appended by a click is drawn without mounting
 * again.
 */
import { expect, test } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, reactive } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import AssembleDetailRows from './AssembleDetailRows.vue'
import type { AssembleDetailDescriptor } from './types'

test('each type of row shows its value; one that leads on may unfold more of them', async () => {
  await signIn('county-3')
  const details = reactive<AssembleDetailDescriptor[]>([
    { type: 2, label: '里程', value: 0, unit: '公里' },
    { type: 3, label: '等级', value: '' },
    { type: 6, label: '内容', value: '第一行\n第二行' },
    { type: 4, label: '图片', value: '/a/1.bmp;/a/2.mp4' },
    { type: 5, label: '文件', value: '/a/3.png' },
    { type: 102, label: '资料', value: null },
    { type: 103, label: '进度', value: '100%', progress: 100 },
    { type: 101, label: '路线图' },
    { type: 0 },
    { type: 7, label: '所属项目', moreFun: (row) => {
      // Runs on the click only, which is why the first comparison still reads "查看更多"; the empty
      // `moreText` then takes that word away.
      Object.assign(row, { moreText: '', isArrow: false })
      details.push({ type: 2, label: '名称', value: '云溪大桥' })
    } },
    { type: 99, label: '无人认识' } as never,
  ])
  const { root } = mountOnPage(AssembleDetailRows, { details }, { cell: ({ item }: { item: any }) => h('p', `自绘${item.label}`) })
  const texts = () => [...root.querySelectorAll('.card-of-rows')].map(card => (card as HTMLElement).innerText.split(/\s*\n\s*/).filter(Boolean).join(' '))
  // The row of type 0 splits the cards. A value of 0 is printed, while '' and null become "-"; the
  // row of type 99 leaves no text.
  expect(texts()).toEqual(['里程 0公里 等级 - 内容 第一行 第二行 图片 文件 3.png 查看 资料 - 进度 100% 自绘路线图', '所属项目 查看更多'])
  expect(root.querySelectorAll('[aria-label="查看图片"], [aria-label="播放视频"]')).toHaveLength(2)
  await screen.getByRole('button', { name: '所属项目' }).click()
  await expect.poll(texts).toContain('所属项目 名称 云溪大桥')
})
