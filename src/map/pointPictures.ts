/**
 * Turns the type code of an information point into the path of a picture, for one of three uses.
 * One table holds the file names; a single lookup puts the folder in front and takes its caller's
 * fallback where the table has no name. The exported functions differ only in use and fallback,
 * and the last export runs the marker function over the codes of the table. An entry must have a
 * card and a marker, but may lack a filter picture, as 1128 to 1130 do.
 */
interface Pictures { card: string; marker: string; filter?: string }

const folder = '/packages/dynamic/static/'

/** The pictures of the information points, by type code: on a card, on the map, and in the layer filter. */
const pictures: Record<string, Pictures | undefined> = {
  1101: { card: 'fengjingqu.png', marker: 'select_fengjingqu.png', filter: 'fengjingqu_tiny.png' },
  1102: { card: 'wuliu.png', marker: 'select_wuliu.png', filter: 'wuliu_tiny.png' },
  1103: { card: 'jiayouzhan.png', marker: 'select_jiayouzhan.png', filter: 'jiayouzhan_tiny.png' },
  1104: { card: 'WC.png', marker: 'select_wc.png', filter: 'wc_tiny.png' },
  1105: { card: 'gongjiaozhan.png', marker: 'select_gongjiaozhan.png', filter: 'gongjiaozhan_tiny.png' },
  1106: { card: 'keyunzhan.png', marker: 'select_keyunzhan.png', filter: 'keyunzhan_tiny.png' },
  1107: { card: 'icon_cjd.png', marker: 'icon_xxdxq.png', filter: 'icon_fyd.png' },
  1108: { card: 'icon_jg_cj.png', marker: 'icon_cj_m.png', filter: 'icon_jg_xxd.png' },
  1109: { card: 'icon_limit.png', marker: 'icon_xgxk_map.png', filter: 'icon_ip_xgxk_x.png' },
  1110: { card: 'icon_pc_cj.png', marker: 'icon_pc_map.png', filter: 'icon_ip_pc_x.png' },
  1111: { card: 'icon_qsms_cj.png', marker: 'icon_qsms_map.png', filter: 'icon_ip_qsms_x.png' },
  1112: { card: 'icon_xgzd_cj.png', marker: 'icon_xgzd_map.png', filter: 'icon_ip_xgzd_x.png' },
  1113: { card: 'icon_ip_mt_cj.png', marker: 'icon_mt_map.png', filter: 'icon_ip_mt_x.png' },
  1114: { card: 'icon_ip_wly_cj.png', marker: 'cj_icon_wly_map.png', filter: 'icon_ip_wly_x.png' },
  1115: { card: 'icon_ip_jp_cj.png', marker: 'cj_icon_jp_map.png', filter: 'icon_ip_jp_x.png' },
  1116: { card: 'icon_ip_wx_cj.png', marker: 'cj_icon_wx_map.png', filter: 'icon_ip_wx_x.png' },
  1117: { card: 'cj_icon_gshp.png', marker: 'cj_icon_gsp_map.png', filter: 'cj_icon_gsp_x.png' },
  1118: { card: 'cj_icon_jg_cj.png', marker: 'cj_icon_jg_map.png', filter: 'cj_icon_jg.png' },
  1119: { card: 'cj_icon_zs_cj.png', marker: 'cj_icon_zs_ap.png', filter: 'cj_icon_zj.png' },
  1120: { card: 'cj_icon_jl_cj.png', marker: 'cj_icon_jl_map.png', filter: 'cj_icon_jl_x.png' },
  1121: { card: 'cj_icon_zl_cj.png', marker: 'cj_icon_zl_map.png', filter: 'cj_icon_zl_x.png' },
  1122: { card: 'cj_icon_hcz_cj.png', marker: 'cj_icon_hcz_map.png', filter: 'cj_icon_hcz_x.png' },
  1128: { card: 'cj_icon_ccss_cj.png', marker: 'cj_icon_ccss_map.png' },
  1129: { card: 'cj_icon_jysg_cj.png', marker: 'cj_icon_jysg_map.png' },
  1130: { card: 'cj_icon_ybsg_xxcj.png', marker: 'cj_icon_yibsg_xxxq.png' },
}

type TypeCode = string | number | null | undefined
/**
 * Table keys are strings, so 1104 and '1104' reach the same entry, while null becomes 'null' and
 * finds none. The fallback serves an unknown code as well as a known one without this use: 1128
 * with 'filter' gives /packages/dynamic/static/xinxidian.png.
 */
const pictureOf = (use: keyof Pictures, code: TypeCode, fallback: string) => folder + (pictures[String(code)]?.[use] ?? fallback)

export const pointCardPicture = (code: TypeCode) => pictureOf('card', code, 'xinxidian.png')
export const pointFilterPicture = (code: TypeCode) => pictureOf('filter', code, 'xinxidian.png')
/**
 * An unknown code gets a path here too, but has no key in `pointMarkerPictures`, which is how a
 * map with its own fallback can tell it apart.
 */
export const pointMarkerPicture = (code: TypeCode) => pictureOf('marker', code, 'xuanzhong.png')

/** The marker of every known type, by its code, for a map that has a fallback of its own. */
export const pointMarkerPictures = Object.fromEntries(Object.keys(pictures).map(code => [code, pointMarkerPicture(code)]))
