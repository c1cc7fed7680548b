import type { ShellBack } from '@/components/bars/back'
import type { MenuNode } from '@/core/menus'
import { queryText } from '@/core/menus/MenuNode'
import { BRIDGE, TUNNEL, type StructureCategory } from '@/core/structures/records'
import { TunnelConstant } from '@/core/structures/TunnelConstant'

export interface FormEdition {
  /** Names the page until a menu does. */
  menuName: string
  /** Without one the user chooses it, and the query may name menu and category and fix the structure. */
  category?: StructureCategory
  /** `?isAdd=…` takes the position at once. */
  readsIsAdd: boolean
  /** Coordinates without an address are no place. */
  needsAddress: boolean
  missingStructure: string
  /** The key under which the chooser answers, and whether it is sent the menu. */
  chooser: { route: (category: string) => string; answer: string; needsMenu?: boolean }
  /** How far from the structure the user may stand, in kilometres. The location picker then shows the structure. */
  reach?: number
  /** The patrol kind of a new record; without it the backend decides. */
  kindOf?: (menu: MenuNode) => number | null
  shellBack: ShellBack
}

export const formEditions = {
  bridge: {
    menuName: '桥梁日常巡查',
    category: BRIDGE,
    readsIsAdd: true,
    needsAddress: false,
    missingStructure: '请选择桥梁',
    chooser: { route: () => '/packages/bridge/pages/daily/BridgeDailySelect', answer: 'selectBridge' },
    shellBack: 'ohh5',
  },
  signIn: {
    menuName: '桥隧记录',
    readsIsAdd: true,
    needsAddress: true,
    missingStructure: '请选择名称',
    chooser: {
      route: category => `/packages/bridgeTunnelSignIn/pages/record/BTSiginSelect?checkObjectType=${queryText(category)}`,
      answer: 'selectData',
    },
    reach: 5,
    shellBack: 'ohh5',
  },
  tunnel: {
    menuName: '隧道巡查',
    category: TUNNEL,
    readsIsAdd: false,
    needsAddress: true,
    missingStructure: '请选择隧道',
    chooser: { route: () => '/packages/tunnel/pages/signIn/TunnelSignInSelect', answer: 'selectTunnel', needsMenu: true },
    kindOf: ({ menuUrl }) => TunnelConstant.tunnelMenuCodeToDetailType(menuUrl),
    shellBack: 'never',
  },
} satisfies Record<string, FormEdition>
