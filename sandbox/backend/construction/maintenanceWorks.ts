/*
 * Keeps the register of maintenance works and serves its page and add calls. Seeded and added rows
 * both store the kind of work as a name, although the client sends a number when adding one.
 */
import { having, page, type Feature } from '../feature.ts'
import { pileOfKilometres } from '../piles.ts'
import { during, inArea, inTurn, photos, register, reported, seeds, siteAt } from './registers.ts'
import { builders } from './shapes.ts'

/**
 * The order is the client's numbering, counted from 1.
 */
const kinds = ['预防养护', '修复养护', '专项养护', '应急养护']

const works = register('maintenanceWorks', {
  seed: county => seeds(14, 6, (i, time) => {
    const { stretch, startPile, endPile, fields } = siteAt(county, i * 5 + 1, time)
    return {
      ...fields, name: `${stretch}${inTurn(['微表处', '路面修复', '排水整治', '水毁抢修'], i)}工程`, oneMapType: inTurn(kinds, i),
      startPile: pileOfKilometres(startPile), endPile: pileOfKilometres(endPile), contractor: inTurn(builders, i), settleAmount: (36.5 + i * 12).toFixed(1),
      beforePicUrls: photos(`work${i}/before`, (i + 2) % 3), afterPicUrls: photos(`work${i}/after`, (i + 2) % 3),
    }
  }),
  uploads: { beforeFiles: 'beforePicUrls', afterFiles: 'afterPicUrls' },
  // The kind comes after the spread so that it wins: "2" becomes 修复养护, and a number outside 1 to 4
  // or no number gives null.
  complete: ({ oneMapType }, call) => ({ ...reported(call), oneMapType: kinds[Number(oneMapType) - 1] ?? null }),
})

export default {
  'road-construct/getMaintainWorkPage': ({ world, input }) => {
    // Area and time narrow the rows before the key word does.
    const rows = during(inArea(world, works.rowsOf(world), input.areaid), 'createTime', input.startTime, input.endTime)
    return page(having(rows, input.keyWord, 'name', 'rdPathName', 'contractor'), input)
  },
  'road-construct/addMaintainWork': works.add,
} satisfies Feature
