/**
 * Finds the picture for a weather word through a table written by picture, and falls back to
 * `weather_taiyan` for a word that is not in it.
 */
const texts: Record<string, string[]> = {
  weather2_qin: ['晴'],
  weather2_duoyun: ['多云'],
  weather2_yin: ['阴'],
  weather2_leizhenyu: ['雷阵雨'],
  weather2_leizhenyubingbao: ['雷阵雨并伴有冰雹'],
  weather2_yujiaxue: ['雨夹雪', '冻雨'],
  weather2_xiaoxue: ['阵雪', '小雪'],
  weather2_zhongxue: ['弱高吹雪', '小雪-中雪', '中雪'],
  weather2_daxue: ['中雪-大雪', '大雪'],
  weather2_baoxue: ['大雪- 暴雪', '暴雪'],
  weather2_zhongyu: ['雨', '阵雨', '中雨', '小雨-中雨'],
  weather2_xiaoyu: ['小雨'],
  weather2_dayu: ['大雨', '中雨-大雨'],
  weather2_baoyu: ['暴雨', '大雨-暴雨'],
  weather2_dabaoyu: ['大暴雨', '暴雨-大暴雨'],
  weather2_tedabaoyu: ['大暴雨-特大暴雨', '特大暴雨'],
  weather2_shachengbao: ['沙尘暴', '强沙尘暴'],
  weather2_mai: ['轻霾', '霾'],
  weather2_wu: ['雾'],
  weather2_yansha: ['扬沙'],
  weather2_longjuanfeng: ['龙卷风'],
  weather2_fucen: ['浮尘'],
}
/**
 * Turned round for the lookup: 冻雨 leads to `weather2_yujiaxue`. Words must match exactly, down to
 * the space in '大雪- 暴雪', and one listed twice would keep its last picture.
 */
const names = new Map(Object.entries(texts).flatMap(([name, words]) => words.map(word => [word, name])))

/** The picture of a weather word. */
export const weatherPicture = (text: string) => `/static/icons/weather/${names.get(text) ?? 'weather_taiyan'}.png`
