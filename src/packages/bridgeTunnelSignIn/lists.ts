import dayjs from 'dayjs'
import type { FilterItem } from '@/components/filter/model'
import type { MenuNode } from '@/core/menus'
import { queryText } from '@/core/menus/MenuNode'
import { BRIDGE, TUNNEL } from '@/core/structures/records'
import type { InspectPageQuery } from '@/core/structures/StructureApi'
import { TunnelConstant } from '@/core/structures/TunnelConstant'
import { AreaLevel, isPatroller } from '@/core/user'
import { countyOrOwnArea, ownArea, ownCounty, userLevel, type AreaRule, type ListArea } from '@/domain/structures/areas'

/** A page that the list opens, with the messages that it is sent beside the record of a tapped row. */
export interface Target { url: string; messages?: Record<string, unknown> }

export interface ListEdition {
  placeholder: string
  area: AreaRule
  items?: FilterItem[]
  /** The query, apart from its page and its days. */
  ask: (filter: { area: ListArea; category: string | null; word: string }) => Omit<InspectPageQuery, 'pageNo' | 'pageSize' | 'startTime' | 'endTime'>
  detail: Target
  form: Target
}

const signIn = '/packages/bridgeTunnelSignIn/pages/record'
const tunnel = '/packages/tunnel/pages/signIn'

/** `fromMenu`: the query has named a menu; else `menu` holds the page's own name. */
export const listEditions: Record<'signIn' | 'tunnel', (menu: MenuNode, fromMenu: boolean) => ListEdition> = {
  signIn: ({ menuName }) => ({
    placeholder: '搜索名称和编号',
    area: { start: countyOrOwnArea(), editable: userLevel() < AreaLevel.County, deepest: AreaLevel.County },
    items: [{ title: '类别', maxColumn: 4, values: [BRIDGE, TUNNEL], selecteds: [] }],
    ask: ({ area, category, word }) => ({ areaid: area.areaid, areaLevel: area.level, checkObjectType: category, keyWord: word || null }),
    detail: { url: `${signIn}/BTSiginInfo?title=${queryText(menuName)}` },
    form: { url: `${signIn}/BTSiginAdd?title=${queryText(menuName)}&isAdd=true` },
  }),
  tunnel: (menu, fromMenu) => ({
    placeholder: '搜索隧道名称和编码',
    area: { start: isPatroller() ? ownCounty() : ownArea(), editable: userLevel() <= AreaLevel.County, deepest: AreaLevel.County },
    ask: ({ area, word }) => ({
      areaid: area.areaid ?? null,
      checkObjectType: TUNNEL,
      detailType: fromMenu ? TunnelConstant.tunnelMenuCodeToDetailType(menu.menuUrl) : TunnelConstant.TUNNEL_DETAIL_TYPE_DAY,
      keyWord: word,
    }),
    detail: { url: `${tunnel}/TunnelSignInInfo`, messages: { menuItem: menu } },
    form: { url: `${tunnel}/TunnelSignInAdd`, messages: { menuItem: menu, info: null } },
  }),
}

/** An opener asks for the sign-ins at one structure in one month ("YYYY-MM"). */
export interface ListPreset { dataType?: string; date: string; detail?: { code?: string | null } | null }

export const presetFilter = ({ dataType, date, detail }: ListPreset) => ({
  selecteds: [dataType === BRIDGE ? 0 : 1],
  days: { startDate: `${date}-01`, endDate: `${date}-${dayjs(`${date}-01`).daysInMonth()}` },
  word: detail?.code ?? '',
})
