export const PROVINCE = 990000
export const CITY = 990100
export const COUNTY = 990123
export const TOWN = 990123101

export interface TaskSeed {
  from: number
  title: string
  fileType: number
  urgencyLevel?: number
  hoursAgo: number
  /** It goes to the issuer's own area instead of to those below. */
  own?: boolean
  files?: string[]
  /** Areas that haven't signed, whatever the age of the task. */
  waiting?: number[]
  urged?: number[]
  /** Areas that have signed and forwarded it to all below them, from the top down. */
  forwarded?: number[]
}

/** Newest first. Five of them wait for Yunxi's signature. */
export const taskSeeds: TaskSeed[] = [
  { from: CITY, title: '暴雨红色预警应急叫应', fileType: 1, urgencyLevel: 1, hoursAgo: 2, waiting: [COUNTY, 990125], urged: [COUNTY], files: ['防汛应急响应工作指引.pdf'] },
  { from: COUNTY, title: '县养护中心汛期值班安排', fileType: 3, hoursAgo: 5, own: true, waiting: [COUNTY], files: ['值班表.xlsx'] },
  { from: COUNTY, title: '山洪橙色预警，请各乡镇巡查临水临崖路段', fileType: 1, urgencyLevel: 2, hoursAgo: 8, waiting: [TOWN], urged: [TOWN] },
  { from: PROVINCE, title: '台风橙色预警应急叫应', fileType: 1, urgencyLevel: 2, hoursAgo: 20, forwarded: [CITY, COUNTY], waiting: [990200, 990125] },
  { from: CITY, title: '农村公路桥梁安全隐患排查专项工作', fileType: 2, hoursAgo: 30, waiting: [COUNTY], files: ['排查方案.docx', '隐患台账（一,二季度）.xlsx'] },
  { from: TOWN, title: '各村清理边沟和涵洞的通知', fileType: 3, hoursAgo: 40 },
  { from: CITY, title: '大雾黄色预警应急叫应', fileType: 1, urgencyLevel: 3, hoursAgo: 52, waiting: [COUNTY] },
  { from: PROVINCE, title: '关于开展全省普通公路路域环境综合整治暨“四好农村路”示范创建中期评估工作的通知', fileType: 3, hoursAgo: 75, forwarded: [CITY], waiting: [COUNTY] },
  { from: CITY, title: '寒潮蓝色预警应急叫应', fileType: 1, urgencyLevel: 4, hoursAgo: 100, forwarded: [COUNTY] },
  { from: PROVINCE, title: '全省公路养护工作视频会议通知', fileType: 3, hoursAgo: 120, own: true, waiting: [PROVINCE] },
  { from: COUNTY, title: '村道安防设施补缺专项工作', fileType: 2, hoursAgo: 150, files: ['实施方案.pdf'] },
  ...['路面坑槽集中修补', '隧道机电设施检查', '标志标线更新', '边坡防护排查', '绿化修剪', '养护机械保养', '路况自动化检测'].map((work, i) =>
    ({ from: CITY, title: `${work}专项工作`, fileType: 2, hoursAgo: 200 + i * 90, forwarded: i % 2 ? [COUNTY] : [] })),
]
