/*
 * Turns briefly written exam questions into full records with ids, options and solutions. Three
 * fixed lists and the questions made from the county's bridges pass through `asked`, which reads
 * the marks in the texts. bankOf keeps the result in a table of the world, and questionOf looks
 * there by id. Ids come from the position in a list, and papers store them, so an entry put in the
 * middle shifts the ids of those behind it.
 */
import type { County, World } from '../world.ts'

export interface Option { id: string; content: string; isRight: boolean; analysis: string }
/** `quType`: 1 one choice, 2 several, 3 true or false. */
export interface Question { id: string; quType: number; content: string; analysis: string; answerList: Option[] }

/** Text, options, explanation. A right option begins with "*"; what follows a "|" explains that option. */
type Written = [content: string, options: string[], analysis?: string]

/**
 * The right option is written first throughout; makePaper turns the order for each attempt, so the
 * place gives nothing away.
 */
const singles: Written[] = [
  ['沥青路面坑槽修补时，开槽应遵循的原则是', ['*圆洞方补，斜洞正补|槽壁规整，新旧料才能结合紧密', '随坑就形，直接填料|松散的坑边会很快再次破损', '只补表面，不清槽底', '先填料，后清理'], '先划出与路中线平行或垂直的轮廓，再开槽到稳定的部分。'],
  ['桩号 K12+300 表示该点距路线起点', ['*12.3 公里', '12.03 公里', '123 公里', '1.23 公里'], 'K 后是公里数，加号后是米数。'],
  ['养护作业控制区中，车辆最先经过的是', ['*警告区', '缓冲区', '工作区', '终止区'], '依次为警告区、上游过渡区、缓冲区、工作区、下游过渡区和终止区。'],
  ['路线编号以字母 X 开头的公路是', ['*县道', '省道|省道以 S 开头', '乡道|乡道以 Y 开头', '村道|村道以 C 开头']],
  ['巡查中发现桥面突然下沉，首先应当', ['*设置警示、阻止车辆上桥并立即上报', '拍照后继续巡查', '自行用混合料填平', '等到下次巡查再比较'], '先保证通行安全，再查原因。'],
  ['边沟的主要作用是', ['*汇集并排除路面和边坡的水', '分隔对向车流', '堆放养护材料', '供行人通行']],
  ['水泥混凝土路面的填缝料脱落后，应当', ['*清缝后重新灌缝', '用泥土填实', '整块换板', '不作处理'], '水从接缝渗入基层，会引起唧泥和脱空。'],
  ['漫水桥的水位超过警戒线时，应当', ['*封闭交通并安排值守', '只允许货车通过', '提醒车辆加速通过', '拆除警示标志'], '水下的桥面和流速都无法判断。'],
  ['沥青路面上沿轮迹形成的纵向凹槽称为', ['*车辙', '泛油', '龟裂', '拥包']],
  ['涵洞的全面清淤宜安排在', ['*汛期到来之前', '暴雨进行之中', '路面大修之后', '发生水毁之后'], '汛前疏通，汛中巡查，汛后修复。'],
]

const multiples: Written[] = [
  ['上路作业前必须做到的有', ['*穿好反光标志服', '*摆放警示标志和锥桶', '*检查车辆的警示灯', '把工具放在行车道上|工具和材料只能放在工作区内'], '人员、车辆和作业区的防护缺一不可。'],
  ['下列属于沥青路面病害的有', ['*坑槽', '*车辙', '*龟裂', '*松散', '断板|断板是水泥混凝土路面的病害']],
  ['边坡可能失稳的征兆有', ['*坡顶出现新的裂缝', '*坡脚鼓起或渗出浑水', '*不断有小块落石', '坡面植被生长茂盛'], '发现征兆后先撤到安全处，再上报。'],
  ['桥梁日常巡查应查看的部位有', ['*桥面铺装', '*伸缩缝', '*栏杆和泄水孔', '桩基内部的钢筋|这需要专门的检测']],
  ['上报路面事件时应写明', ['*路线和桩号', '*事件类型', '*现场照片', '过往司机的姓名']],
  ['下列属于交通安全设施的有', ['*波形梁护栏', '*交通标线', '*凸面镜', '截水沟|截水沟是排水设施']],
  ['冬季应重点防滑的路段有', ['*桥面', '*急弯陡坡', '*背阴路段', '向阳的平直路段'], '桥面上下都受冷，比路面先结冰。'],
  ['隧道巡查中应立即上报的情况有', ['*衬砌掉块', '*大面积渗漏水', '*照明成片熄灭', '洞口标志清晰完好']],
]

const statements: [content: string, holds: boolean, analysis?: string][] = [
  ['作业时间很短时，可以不设置警示标志。', false, '时间再短，也要先布设、后作业。'],
  ['撤除作业区的安全设施时，应从终止区开始，逆着车流方向进行。', true, '警告区的标志最后撤除。'],
  ['路肩应略低于路面边缘，以利排水。', true],
  ['坑槽内有积水时，可以直接填入热拌沥青混合料。', false, '槽内必须干净、干燥。'],
  ['遮挡交通标志的树枝应及时修剪。', true],
  ['清扫出的垃圾可以倒入边沟。', false, '边沟堵塞是水毁的常见原因。'],
  ['暴雨过后应增加对边坡和涵洞的巡查。', true],
  ['巡查员可以一边驾驶，一边用手机填写记录。', false, '应在安全处停车后再记录。'],
]

/**
 * The order of the two options is fixed and only the star moves. makePaper does not turn this type
 * either.
 */
const judged = ([content, holds, analysis]: typeof statements[number]): Written => [content, holds ? ['*正确', '错误'] : ['正确', '*错误'], analysis]

/** Every patroller has to know the county's own bridges. */
function local({ bridges, routes }: County): Written[] {
  // With ten written questions before them, 24 bridges fill the ids 111 to 134 and stay clear of
  // 201, where the next type begins.
  return bridges.slice(0, 24).map(({ name, code, rdPathCode, rdPathName, townName }, at) => {
    const others = routes.filter(route => route.code !== rdPathCode)
    // Three neighbouring routes, starting at the bridge's own index and wrapping round: with five
    // others, the bridge at index 4 gets those at 4, 0 and 1. They differ only if there are at
    // least three others.
    const wrong = [0, 1, 2].map(step => others[(at + step) % others.length]).map(route => `${route.code} ${route.name}`)
    return [`${townName}的${name}（${code}）位于哪条路线上`, [`*${rdPathCode} ${rdPathName}`, ...wrong], '见桥梁档案。']
  })
}

const asked = (quType: number, firstId: number, written: Written[]) => written.map(([content, options, analysis = ''], at): Question => ({
  id: String(firstId + at), quType, content, analysis,
  answerList: options.map((option, place) => {
    const [text, why = ''] = option.split('|')
    // The option id is the question id followed by the place from 1, so the second option of 101
    // is "1012". The star is cut off here because the content is shown to candidates.
    return { id: `${firstId + at}${place + 1}`, content: text.replace(/^\*/, ''), isRight: text.startsWith('*'), analysis: why }
  }),
}))

export const bankOf = (world: World) => world.table('examQuestions', county => [
  ...asked(1, 101, [...singles, ...local(county)]), ...asked(2, 201, multiples), ...asked(3, 301, statements.map(judged)),
])

/**
 * Ids are compared as texts, so 101 and "101" find the same question.
 */
export const questionOf = (world: World, id: unknown) => bankOf(world).find(question => question.id === String(id))
