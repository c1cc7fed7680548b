/*
 * Holds one table with everything in which rivers, reservoirs, canals and farmland differ, so that
 * the map, detail and picker pages can be shared. A page finds its entry by kind or, through
 * `archiveAt`, by its route. The entry then supplies the requests, the way shapes are drawn and
 * the rows to show. The map's part turns a filter choice into a request and an answer into the
 * displayed total.
 */
import type { Page } from '@/core/request'
import { MarkerCardType, WaterArchiveKind } from '@/domain/water/kinds'
import type { Position } from '@/platform/map'
import { canalRows, farmlandRows, reservoirRows, riverRows, villageRows, type DetailRows } from './detailRows'
import { nsbdArchiveApi as api, type ArchiveChoice, type WaterArchiveRecord } from './nsbdArchiveApi'

/** All that differs between the four archives. */
export interface Archive {
  name: string
  /** Its routes are this and "MapPage" or "Detail". */
  route: string
  /**
   * The river's signature stands for all four, so every list and detail request has to fit it.
   */
  list: typeof api.getRiver
  detail: typeof api.getRiverDetail
  /**
   * True draws closed outlines, false draws lines.
   */
  asPolygons: boolean
  map: {
    center: Position
    placeholder: string
    /** Offers the area chooser and the filter by level. */
    byAreaAndLevel?: boolean
    /** What the first request asks for, and what later ones make of the filter's choice. */
    first: ArchiveChoice
    /**
     * Receives only what the filter holds; a key it leaves undefined is not asked for, whatever
     * `first` contained.
     */
    chosen: (choice: ArchiveChoice) => ArchiveChoice
    /**
     * `before` is the total shown so far, for archives whose number must not shrink when the map
     * is narrowed.
     */
    total: (answer: Page<WaterArchiveRecord>, before: number) => number
    unit: string
    card: MarkerCardType
  }
  tabs: { name: string; busType: string; rows: DetailRows }[]
  /**
   * Each pair is the label of a row and the field it reads from the record.
   */
  picker: { placeholder: string; rows: [title: string, field: 'name' | 'code' | 'alias' | 'level' | 'areaName'][] }
}

const pages = '/packages/nsbd-archive/pages'
/**
 * Takes a number or numeric text; a missing or unreadable total counts as 0.
 */
const told = ({ total }: Page<WaterArchiveRecord>) => Number(total) || 0
/**
 * Keeps the highest total met: after 7, a search that finds 1 still shows 7.
 */
const largest: Archive['map']['total'] = (answer, before) => Math.max(before, told(answer))
/**
 * The default replaces undefined only: an empty choice asks for 1, a chosen 2 stays 2, and an
 * explicit null is passed on as null.
 */
const maintainedUnlessChosen = { first: { isNomaint: 1 }, chosen: ({ isNomaint = 1 }: ArchiveChoice) => ({ isNomaint }) }

/**
 * The record type demands an entry for each kind. `archiveAt` takes the first entry whose `route`
 * begins the page's path, so no route here may be the beginning of another.
 */
export const archives: Record<WaterArchiveKind, Archive> = {
  [WaterArchiveKind.River]: {
    name: '河流', route: `${pages}/nsbdaRiver`, list: api.getRiver, detail: api.getRiverDetail, asPolygons: false,
    map: {
      center: [111.5, 33.5], placeholder: '请输入河流名称/编码搜索', byAreaAndLevel: true,
      first: { level: 0, isNomaint: 1 }, chosen: ({ level = 0, isNomaint }) => ({ level, isNomaint }),
      total: told, unit: '条', card: MarkerCardType.River,
    },
    tabs: [{ name: '河流信息', busType: 'hlxx', rows: riverRows }],
    picker: {
      placeholder: '请输入河流名称/编码/又名搜索',
      rows: [['河流名称', 'name'], ['河流编码', 'code'], ['河流又名', 'alias'], ['河流级别', 'level']],
    },
  },
  [WaterArchiveKind.Reservoir]: {
    name: '水库', route: `${pages}/nsbdaReservoir`, list: api.getReservoir, detail: api.getReservoirDetail, asPolygons: true,
    map: {
      center: [111.5, 33.5], placeholder: '请输入水库名称/编码搜索',
      first: { isNomaint: null, belongYear: null }, chosen: ({ isNomaint = null }) => ({ isNomaint, belongYear: null }),
      total: largest, unit: '宗', card: MarkerCardType.Reservoir,
    },
    tabs: [{ name: '水库信息', busType: 'skxx', rows: reservoirRows }, { name: '大坝下游影响村信息', busType: 'dbxyxx', rows: villageRows }],
    picker: { placeholder: '请输入水库名称/编码搜索', rows: [['所在地', 'areaName'], ['水库名称', 'name'], ['水库编码', 'code']] },
  },
  [WaterArchiveKind.Canal]: {
    name: '干渠', route: `${pages}/nsbdaCanal`, list: api.getCanal, detail: api.getCanalDetail, asPolygons: false,
    map: {
      center: [113.5, 34.5], placeholder: '请输入干渠名称/编码搜索', ...maintainedUnlessChosen,
      // Counts the rows received and ignores the server's total; an answer without a list counts
      // as 0.
      total: ({ list }) => list?.length ?? 0, unit: '条', card: MarkerCardType.Canal,
    },
    tabs: [{ name: '渠道信息', busType: 'qdxx', rows: canalRows }],
    picker: { placeholder: '请输入干渠名称/编码搜索', rows: [['所在地', 'areaName'], ['干渠名称', 'name'], ['干渠编码', 'code']] },
  },
  [WaterArchiveKind.Farmland]: {
    name: '高标准农田', route: `${pages}/nsbdaHighStandardFarmland`, list: api.getFarmland, detail: api.getFarmlandDetail, asPolygons: true,
    map: {
      center: [113.5, 34.5], placeholder: '请输入农田名称/编码搜索', ...maintainedUnlessChosen,
      total: largest, unit: '块', card: MarkerCardType.Farmland,
    },
    tabs: [{ name: '农田信息', busType: 'ntxx', rows: farmlandRows }],
    picker: {
      placeholder: '请输入高标准农田名称/编码搜索',
      rows: [['所在地', 'areaName'], ['高标准农田名称', 'name'], ['高标准农田编码', 'code']],
    },
  },
}

/** The archive to which a map or detail page belongs. */
export const archiveAt = (route: string) => Object.values(archives).find(archive => route.startsWith(archive.route))!
