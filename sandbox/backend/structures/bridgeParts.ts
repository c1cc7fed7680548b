/** The components of a bridge, and what may be wrong with each. */
const damages: Record<string, string[]> = {
  桥面铺装: ['裂缝', '坑槽', '车辙', '积水'],
  桥头跳车: ['路面沉陷', '搭板断裂'],
  伸缩缝: ['堵塞', '橡胶条破损', '锚固区开裂'],
  栏杆护栏: ['断裂', '锈蚀', '缺失'],
  排水设施: ['泄水孔堵塞', '排水管脱落'],
  上部结构: ['裂缝', '露筋', '渗水', '异常变形'],
  支座: ['老化', '脱空', '位移'],
  桥墩: ['裂缝', '剥落', '撞击损伤'],
  桥台: ['裂缝', '倾斜', '基础冲刷'],
  锥坡护坡: ['塌陷', '铺砌缺损', '杂草丛生'],
  标志标线: ['缺失', '污损', '被遮挡'],
  其他: [],
}

/** The first damage type of a component says that it has none. */
export const templateParts = Object.entries(damages).map(([partName, names], at) => ({
  templateId: at + 1,
  partName,
  damageTypes: names.length ? ['完好', ...names].map((name, i) => `${i + 1}.${name}`) : [],
}))
