/*
 * Walks through the concealed work and project pages as a user would, and checks both what the
 * screen shows and what the requests carry. Steps within a test build on each other, so their
 * order matters. The expected project ids are 11 and 12 for projects already listed and 13 for the
 * one made during the first test.
 */
import { expect, test } from 'vitest'
import { answerNext } from '@/testing/client'
import { button, card, cards, cell, says, shows, top } from '@/testing/screen'
import {
  add, addFile, addPhoto, asks, backOn, confirmWheel, enter, field, fillIn, filterBy, holds, namesOf, openList, path, pick, pickPlace, pickRoute, sent, timesAsked,
} from '../../testing'

test('a project made on the spot leaves the concealed work as it was, and then shows it as its latest', async () => {
  await openList('concealment/concealmentList')
  await add('添加隐蔽工程')
  await fillIn({ 名称: '桩基钢筋笼', 隐蔽内容: '主筋16根' })
  await addPhoto('cage.jpg')
  await button('提交').click()
  // The other fields are filled, so the missing project alone holds the submission back.
  await says('请选择所属项目')

  await button('+ 新建').click()
  await shows('添加在建项目')
  await pick('请选择类型')
  await expect.element(field('负责人姓名：')).not.toBeInTheDocument()
  await fillIn({ '名称': '北湾桥改建', '建设单位': '县交通局', '施工单位': '云溪路桥', '负责人姓名：': '陈工', '里程': '0.2', '等级': '四级', '项目总金额': '五千' })
  // Naming 施工单位 has brought up its own contact fields; the second pair belongs to 监理单位, which is
  // still unnamed.
  await expect.element(field('负责人姓名：', 1)).not.toBeInTheDocument()
  await pickPlace('施工地点')
  await pickRoute('所在路线')
  await addPhoto('tender.jpg')
  await addFile('招标书.txt')
  await button('提交').click()
  // An amount in words fails the check of the amount row, and the count below proves that no
  // request went out.
  await says('请输入项目总金额')
  expect(await timesAsked('addConstruct')).toBe(0)
  await enter('项目总金额', '5000.01')
  await button('提交').click()
  await shows('添加隐蔽工程')

  // The amount is typed in 元 and sent in 万元: 5000.01 / 10000 = 0.500001. Amounts and choices left
  // empty go as null, an unnamed contact as an empty string.
  const project = await sent('addConstruct')
  expect(project).toMatchObject({
    typeCode: 'XJ', oneMapType: null, conChargeName: '陈工', suChargeName: '', selectArea: 990123, totalAmount: '0.500001', upMoney: null, designFiles: [],
  })
  // The picture is sent twice, behind the attachment among the files and again under its own key.
  expect([namesOf(project.tenderFiles), namesOf(project.tenderImages)]).toEqual([['招标书.txt', 'tender.jpg'], ['tender.jpg']])

  await expect.element(cell('所属项目')).toHaveTextContent('北湾桥改建')
  // The work typed before the detour is still there, as the test title demands.
  await holds('名称', '桩基钢筋笼')
  // The answer to the first submission is dropped, so the form must report the failure, stay open
  // and let the second attempt through.
  await answerNext({ path: path('addConcealment'), drop: true })
  await button('提交').click()
  await says('提交异常')
  await button('提交').click()
  await backOn('concealmentList')
  const { files, ...work } = await sent('addConcealment')
  // Compared as a whole, so a stray value in the request, such as the name of the project, would
  // fail here.
  expect([work, namesOf(files)]).toEqual([{ constructId: 13, name: '桩基钢筋笼', content: '主筋16根' }, ['cage.jpg']])

  await openList('construct/constructList')
  await card('北湾桥改建').click()
  await shows('在建项目详情')
  // The amount is back in 元, which proves the conversion in both directions.
  await expect.element(top()).toHaveTextContent(/项目总金额5000.01元进度金额0元.*招标书.txt.*最新隐蔽工程.*主筋16根/)
  await expect.element(top()).not.toHaveTextContent('最新进度')
  expect(button('查看图片').elements()).toHaveLength(2)
  await cell('最新隐蔽工程').click()
  await shows('隐蔽工程')
  await expect.element(cards()).toHaveTextContent(/^1\d{4}-\d\d-\d\d名称：桩基钢筋笼内容：主筋16根/)
})

test('the project is chosen from the list of projects, and shown and hidden below the work', async () => {
  // The title given in the address carries over to the detail page, awaited below as 隐蔽验收详情.
  await openList('concealment/concealmentList?title=隐蔽验收')
  await add('添加隐蔽工程')
  await cell('所属项目').click()
  await shows('在建项目')
  await card('前湖段安保工程').click()
  await shows('添加隐蔽工程')
  await enter('名称', '立柱基础')
  await button('提交').click()
  await backOn('concealmentList')
  expect(await sent('addConcealment')).toMatchObject({ constructId: 11 })

  await card('立柱基础').click()
  await shows('隐蔽验收详情')
  await cell('所属项目').click()
  await expect.element(top()).toHaveTextContent(/图片-所属项目类型改建项目类型安保工程.*项目总金额4865700元进度金额1200035元结算金额0元/)
  await cell('所属项目').click()
  // The pattern ends right after the hint, so the second tap must have removed the project's rows
  // and not just changed the heading.
  await expect.element(top()).toHaveTextContent(/所属项目点击下拉展示更多$/)
})

test('the filter sends the id of the first project too, and "全部" undoes it', async () => {
  await openList('concealment/concealmentList')
  const first = '国道371线古坂段改建工程'
  // The second round finds the button by the name chosen in the first, so the rounds cannot be
  // swapped. The first project is worth a case because its position in a list is 0, which a
  // careless truth test would take for no choice.
  for (const [shown, chosen, constructId] of [['请选择', first, 12], [first, '全部', null]] as const) {
    await filterBy(async (panel) => {
      await button(shown, panel).first().click()
      await confirmWheel(chosen)
    })
    await asks('getConcealmentPage').toMatchObject({ pageNo: 1, areaid: 990123, level: 2, constructId })
  }
})

test('the latest progress leads to all entries, the newest first', async () => {
  await openList('construct/constructList')
  await card('前湖段安保工程').click()
  await shows('在建项目详情')
  await expect.element(top().getByRole('progressbar')).toHaveAttribute('aria-valuetext', '100%')
  await cell('最新进度').click()
  await shows('工程进度')
  // The last card, number 3, stands at 10% while the latest entry above shows 100%, so the list
  // runs from new to old.
  await expect.element(cards().last()).toHaveTextContent(/^3完成进度：10%.*图片：-$/)
})
