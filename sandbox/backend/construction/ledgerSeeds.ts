/*
 * Makes the seed projects of the ledger, thirteen for each of two kinds, with their bid sections
 * nested in `lotList`. Sections are made first, because the project's planned and paid money are
 * sums over them. Amounts are stored as text and turned back into numbers for adding up.
 */
import { DAY, dayText } from '../clock.ts'
import type { County } from '../world.ts'
import { builders, LEDGER, supervisors, type Project } from './shapes.ts'

const works = ['路面改造工程', '拓宽改建工程', '水毁修复工程', '安全生命防护工程']

/**
 * `n` varies the section, and `contact` turns a number into a name and phone.
 */
function bidSection(id: number, n: number, begun: number, contact: (n: number) => string) {
  const price = 120 + n % 7 * 40
  const share = [25, 50, 75][n % 3]
  // Prices are multiples of 40 and shares multiples of 25, so the result is whole. For n = 4 the
  // price is 280 and the share 50, which gives 140 paid and 140 left.
  const paid = price * share / 100
  return {
    id, base01: `云交建〔${dayText(begun).slice(0, 4)}〕${n + 10}号`, base02: (1.2 + n % 5 * 0.7).toFixed(1), base03: String(7800 + n % 5 * 4550),
    base04: '是', base05: ['公开招标', '邀请招标', '竞争性谈判'][n % 3], base06: dayText(begun), base07: String(price + 8),
    build01: builders[n % 4], build02: contact(n), build03: contact(n + 9), build04: `${dayText(begun + 20 * DAY)},${dayText(begun + 260 * DAY)}`,
    build05: String(price), build06: null, build07: String(paid), build08: String(price - paid), build09: String(share),
    supervision01: supervisors[n % 2], supervision02: contact(n + 17), supervision03: '6.50', supervision04: '2', supervision05: '4.50',
  }
}

/** Kind 1 holds the works on county roads, kind 2 those on town and village roads. */
export function seedLedger({ routes, sections, people }: County): Project[] {
  const contact = (n: number) => `${people[n % people.length].name} ${people[n % people.length].phone}`
  const ofKind = (typeTwo: number, code: RegExp) => Array.from({ length: 13 }, (_, i): Project => {
    const own = routes.filter(route => code.test(route.code))
    // Starts over when there are fewer than thirteen routes; at least one must match the pattern.
    const route = own[i % own.length]
    // Each route chosen must have a section with its code, or this throws.
    const { townId, townName, line } = sections.find(section => section.rdPathCode === route.code)!
    // Kind 1 gets 220 to 232 and kind 2 gets 240 to 252, so the two ranges do not meet.
    const id = 200 + typeTwo * 20 + i
    const createTime = Date.now() - (3 + i * 61) * DAY
    // Up to ten sections fit under one project: 220 gives 22000 to 22002.
    const lotList = Array.from({ length: [3, 1, 10, 1][i % 4] }, (__, n) => bidSection(id * 100 + n, i + n, createTime, contact))
    // The sum starts at 40, which `releaseMoney` and `cjMoney05` take off again. For i = 1 the one
    // section has 168, so 208 is planned, split into 148 and 60.
    const planned = lotList.reduce((sum, section) => sum + Number(section.base07), 40)
    const paid = lotList.reduce((sum, section) => sum + Number(section.build07), 0)
    return {
      id, typeOne: LEDGER, typeTwo, areaid: townId, createTime, updateTime: createTime, reports: [],
      fields: {
        projectName: `${route.code}${route.name}${works[i % 4]}`, buildUnit: typeTwo === 1 ? '云溪县公路养护中心' : `${townName}人民政府`,
        buildYear: dayText(createTime).slice(0, 4), sourceTo: '上级补助及县级财政配套', buildTo: `云发改投〔${dayText(createTime).slice(0, 4)}〕${i + 31}号`,
        releaseMoney: `${planned - 40}万元`, cjMoney01: String(planned), cjMoney02: String(planned - 60), cjMoney03: '60',
        cjMoney04: String(paid + 12), cjMoney05: String(planned - 40), cjMoney06: String(paid), isEnd: i > 7 ? '是' : '否',
        remark: i % 3 ? null : '汛期停工二十天，工期顺延。', earlAxis: line.slice(0, 3).join(';'),
        agentUnit: '临澜诚信招标代理有限公司', agentLink: contact(i + 3), designUnit: '澜江省交通规划设计院', designLink: contact(i + 5),
        designMoney01: '18.6', designMoney02: '10', designMoney03: '8.6', lotNum: String(lotList.length), lotList,
      },
    }
  })
  return [...ofKind(1, /^X/), ...ofKind(2, /^[YC]/)]
}
