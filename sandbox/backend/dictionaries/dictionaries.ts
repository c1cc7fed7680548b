/*
 * Answers the client's requests for dictionaries, short lists of names and values found by a code.
 * The different paths share one lookup in the world's table, which gives an empty list for an
 * unknown code instead of an error. The vehicle platform's address is the exception: it is taken
 * from the call, since it depends on where this backend runs.
 */
import { ok, page, type Feature } from '../feature.ts'
import type { World } from '../world.ts'

interface Item { name: string; value: string }
/**
 * For dictionaries whose shown text is also the stored value: items('16') gives name '16' and
 * value '16'.
 */
const items = (...values: string[]): Item[] => values.map(value => ({ name: value, value }))

/** Every dictionary by its code, whichever path asks for it. */
const dictionaries: Record<string, Item[]> = {
  record_phone: [{ name: '监督电话', value: '0990-12328' }],
  h5_dict_unit_name: [{ name: '主管单位', value: '云溪县交通运输局' }, { name: '受理单位', value: '云溪县公路事业发展中心' }],
  h5_dict_unit_number: [{ name: '服务监督热线', value: '12328' }, { name: '公路养护中心', value: '0990-1232 8001' }, { name: '值班室（节假日）', value: '(0990) 12328002' }],
  ai_url: [{ name: '智能助手', value: 'https://example.com/assistant' }],
  led_font_size: items('16', '24', '32'),
  led_font_color: items('红色', '绿色', '黄色'),
  led_in_type: items('立即显示', '向左连移', '向上连移', '闪烁'),
  yh_deptId: [{ name: '养护车辆部门', value: '12' }],
  yh_token: [{ name: '车辆平台令牌', value: 'vehicle-token' }],
}

/** The vehicle platform is played by this backend as well, under "sky/". */
const itemsOf = (world: World, code: unknown, backend: string) =>
  code === 'yh_carUrl' ? [{ name: '车辆平台地址', value: backend }] : world.table('dictionaries', () => dictionaries)[String(code)] ?? []

/**
 * The paths differ in where they expect the code. getSectionType takes several in typeList and
 * joins their items into one flat list in the order asked; without typeList the list is empty.
 */
export default {
  'road-event/stream/button/getDictCode': ({ world, input, backend }) => ok(itemsOf(world, input.dictionaryTypeCode, backend)),
  'dictionary/getDictionaryItemByCode': ({ world, input, backend }) => ok(itemsOf(world, input.dictionaryTypeCode, backend)),
  'dictionary/getCommonDictList': ({ world, input, backend }) => page(itemsOf(world, input.type, backend), input),
  'dictionary/getSectionType': ({ world, input, backend }) => ok((input.typeList ?? []).flatMap((code: string) => itemsOf(world, code, backend))),
} satisfies Feature
