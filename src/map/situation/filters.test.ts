/*
 * Runs one table of wishes through three filter builders, so that their differences stand side by
 * side: the network filter leaves area codes that are numbers bare, the history filter quotes them
 * and adds the year to types, and the block filter has no part for a search text.
 */
import { expect, test } from 'vitest'
import { blockCqlFilter } from '@/packages/dutyBlock/map/cqlFilter'
import { asksForRoads, historyFilter, networkFilter, type WmsDatas } from './filters'

const main = { road: true, typeList: [100, 101, 105] }
/**
 * Zoom decides the types of a report alone: 11.9 gives 100, 101 and 105, while 12 gives the others
 * on the network and a longer list in the history. Quotes inside texts are doubled, so `X'2`
 * becomes `X''2` and stays within its literal.
 */
const cases: [name: string, wanted: WmsDatas, zoom: number, network: string, history: string, blocks?: string][] = [
  ['nothing', {}, 11, '', '', ''],
  ['roads of a county', { ...main, areaid: 7 }, 11,
    'type in (100,101,105) and areaid = 7',
    `annual_year = '2030' and type in (100,101,105) and areaid = '7'`,
    'type in (100,101,105) and areaid = 7'],
  ['types while the roads are off', { typeList: [108], townCode: 7 }, 11,
    'town_code = 7',
    `annual_year = '2030' and type in (108) and is_nomaint = 1 and town_code = '7'`,
    'type in (108) and town_code = 7'],
  ['areas in their order, empty ones left out', { townCode: 4, areaid: '', city: 2, provCode: 0 }, 11,
    'prov_code = 0 and city = 2 and town_code = 4',
    `prov_code = '0' and city = '2' and town_code = '4'`,
    'prov_code = 0 and city = 2 and town_code = 4'],
  ['texts with quotes', { road: true, typeList: [100, `小'桥`], gridIdList: [3, `4') or ('`], search: `X'2` }, 11,
    `type in (100,'小''桥') and grid_id in ('3','4'') or (''') and rd_path_code ilike '%25X''2%25'`,
    `annual_year = '2030' and type in (100,'小''桥') and grid_id in ('3','4'') or (''')`,
    `type in (100,'小''桥') and grid_id in ('3','4'') or (''')`],
  ['an area code that is no number', { areaid: '1 or 1=1' }, 11, `areaid = '1 or 1=1'`, `areaid = '1 or 1=1'`, `areaid = '1 or 1=1'`],
  ['a report beside the roads', { ...main, city: 2, annualYear: 2029 }, 11,
    '(type in (100,101,105) and city = 2) or (type in (100,101,105) and city = 2 and annual_year = 2029 and type in (100,101,105))',
    `(annual_year = '2030' and type in (100,101,105) and city = '2') or (type in (100,101,105) and city = '2' and annual_year = 2029 and type in (100,101,105))`],
  ['a report alone, from afar', { city: 2, annualYear: 2029, typeList: [] }, 11.9,
    'city = 2 and annual_year = 2029 and type in (100, 101, 105)',
    `city = '2' and annual_year = 2029 and type in (100, 101, 105)`],
  ['a report alone, from close by', { annualYear: 2029 }, 12,
    'annual_year = 2029 and type in (102, 103, 104, 106, 107, 108)',
    'annual_year = 2029 and type in (100, 101, 105, 102, 103, 104, 106, 107)'],
]

test.each(cases)('the filters for %s', (_, wanted, zoom, network, history, blocks) => {
  expect(networkFilter(wanted, zoom)).toBe(network)
  // The year is passed in, so the expected texts don't depend on the clock.
  expect(historyFilter(wanted, zoom, 2030)).toBe(history)
  // The block map knows no annual report.
  if (!wanted.annualYear) expect(blockCqlFilter(wanted)).toBe(blocks)
})

test('an area alone asks for no roads; blocks or types do', () => {
  const wanted = [{ areaid: 7 }, { areaid: 7, gridIdList: [1] }, main]
  // The decision is made from the finished text: 'areaid = 7' names neither blocks nor types and
  // gives false.
  expect(wanted.map(one => asksForRoads(networkFilter(one, 11)))).toEqual([false, true, true])
})
