const [blue, red, teal, violet, green, sky, orange, brown] = ['#2E5BFE', '#ED4837', '#0E9CB0', '#7A5AF0', '#17A673', '#1E93F0', '#F38F0D', '#B0501A']

/** Name, feature code, symbol, route; the last number is the entry's place on the home grid. */
export type Entry = [name: string, menuUrl: number, symbol: string, route: string, home?: number]
/** Entries that open as a page of their own. */
export interface Folder { name: string; menuUrl: number; symbol: string; home?: number; entries: Entry[] }
/** Without a symbol of its own it has that of its first entry. */
export interface Section { name: string; colour: string; symbol?: string; entries: (Entry | Folder)[] }
export interface Group { name: string; symbol: string; sections: Section[] }

/** What the form 102 is told of the patrol that it records. */
const patrolled = `roadInfos=${encodeURIComponent('X214 K0+000-K12+300')}&startTime=${Date.now() - 2 * 3_600_000}`

/** Every feature that users open from a menu. A code that a page tests for stands here as that page knows it. */
export const groups: Group[] = [
  {
    name: '道路巡查', symbol: 'route', sections: [
      {
        name: '道路巡检', colour: blue, entries: [
          ['日常巡查', 108814, 'route', '/packages/inspection/pages/DailyInspection', 1],
          ['日间巡查', 108811, 'sun', '/packages/inspection/pages/DailyInspection'],
          ['夜间巡查', 108812, 'moon-stars', '/packages/inspection/pages/DailyInspection'],
          ['经常巡查', 108813, 'calendar-check', '/packages/inspection/pages/DailyInspection'],
          ['道路巡检', 108101, 'road', '/packages/inspection/pages/InspectionPage'],
          ['多线巡查', 108102, 'arrows-split-2', '/packages/inspection/simple/DailyInspection'],
          ['多线巡检', 108103, 'git-fork', '/packages/inspection/simple/InspectionPage'],
        ],
      },
      {
        name: '巡查任务', colour: sky, entries: [
          ['路线巡查', 108201, 'navigation', '/packages/dailyPatrol/page/PatrolDaily'],
          ['专业巡查', 108202, 'helmet', '/packages/dailyPatrol/page/PatrolDaily?patrolMenu=zyxc'],
          ['巡查记录', 108203, 'history', '/packages/dailyPatrol/page/PatrolDaily?isAll=1'],
          ['未上报巡查', 108204, 'cloud-upload', '/packages/dailyPatrol/page/PatrolNoSubmitPage'],
          ['农村公路巡查', 108205, 'clipboard-text', `/packages/ncgl/pages/ncgl102Add?${patrolled}`],
        ],
      },
      {
        name: '巡查管理', colour: green, entries: [
          ['养护巡检', 108206, 'clipboard-check', '/packages/nurture/pages/nurture'],
          ['巡查事件', 108207, 'list-details', '/packages/nurture/pages/nurtureEventRecord'],
          ['巡查签到', 1025, 'map-pin-check', '/packages/signIn/pages/signMenuPage'],
          ['巡查统计', 108208, 'chart-bar', '/packages/patrolStatistics/page/PatrolStatistics'],
        ],
      },
    ],
  },
  {
    name: '公路事件', symbol: 'alert-triangle', sections: [
      {
        name: '事件处理', colour: red, entries: [
          ['事件上报', 108301, 'alert-triangle', '/packages/events/event', 2],
          ['日常上报', 108302, 'speakerphone', '/packages/eventsNew/pages/EventTabs'],
          ['重点事件', 108303, 'flag', '/packages/slope/pages/event/EventTabs'],
          ['事件记录', 108304, 'archive', '/packages/slope/pages/event/EventRecordTabs'],
        ],
      },
      {
        name: '巡查事件', colour: orange, symbol: 'list-details', entries: [
          ['日间事件', 108831, 'sun', '/packages/events/event'],
          ['夜间事件', 108832, 'moon-stars', '/packages/events/event'],
          ['经常事件', 108833, 'calendar-check', '/packages/events/event'],
          ['日常事件', 108834, 'calendar-event', '/packages/events/event'],
        ],
      },
      {
        name: '路面病害', colour: violet, entries: [
          ['智能病害', 108306, 'scan-eye', '/packages/aiDisease/pages/diseaseList'],
          ['快检病害', 108307, 'photo-search', '/packages/aiDisease-tq/pages/diseaseList'],
        ],
      },
    ],
  },
  {
    name: '桥隧涵', symbol: 'building-bridge', sections: [
      {
        name: '桥梁', colour: teal, entries: [
          ['桥梁巡查', 108824, 'building-bridge-2', '/packages/bridge/pages/daily/BridgeDailyPatrol?menuUrl=108824', 3],
          ['桥梁日间巡查', 108821, 'sun', '/packages/bridge/pages/daily/BridgeDailyPatrol?menuUrl=108821'],
          ['桥梁夜间巡查', 108822, 'moon-stars', '/packages/bridge/pages/daily/BridgeDailyPatrol?menuUrl=108822'],
          ['桥梁经常检查', 108823, 'calendar-check', '/packages/bridge/pages/often/BridgeOftenPatrol'],
          ['桥梁日检', 108401, 'checklist', '/packages/dailyPatrol/page/bridge/PatrolDaily?inspectType=4'],
          ['桥梁检查登记', 108402, 'clipboard-plus', '/packages/patrolEvent/pages/PatrolEventAdd'],
          ['桥梁档案', 108403, 'file-text', '/packages/bridge/pages/file/BridgeFile'],
          ['桥梁签到', 108404, 'map-pin-check', '/packages/bridge/pages/file/BridgeFile?isSigin=1'],
        ],
      },
      {
        name: '隧道', colour: violet, symbol: 'building-tunnel', entries: [
          ['隧道日间巡查', 108871, 'sun', '/packages/tunnel/pages/signIn/TunnelSignInRecord?menuUrl=108871'],
          ['隧道夜间巡查', 108872, 'moon-stars', '/packages/tunnel/pages/signIn/TunnelSignInRecord?menuUrl=108872'],
          ['隧道经常检查', 108873, 'calendar-check', '/packages/tunnel/pages/signIn/TunnelSignInRecord?menuUrl=108873'],
          ['隧道日检', 108405, 'checklist', '/packages/dailyPatrol/page/bridge/PatrolDaily?inspectType=6'],
          ['隧道档案', 108406, 'building-tunnel', '/packages/tunnel/pages/file/TunnelFile', 4],
          ['隧道签到', 108407, 'map-pin-check', '/packages/tunnel/pages/file/TunnelFile?isSigin=1'],
          ['桥隧记录', 108408, 'notebook', '/packages/bridgeTunnelSignIn/pages/record/BTSiginRecord'],
        ],
      },
      {
        name: '涵洞', colour: brown, symbol: 'building-arch', entries: [
          ['涵洞日检', 108410, 'checklist', '/packages/dailyPatrol/page/bridge/PatrolDaily?inspectType=5'],
          ['涵洞日间检查', 108841, 'sun', '/packages/culvert/pages/culvertTable'],
          ['涵洞夜间检查', 108842, 'moon-stars', '/packages/culvert/pages/culvertTable'],
          ['涵洞经常检查', 108843, 'calendar-check', '/packages/culvert/pages/culvertTable'],
          ['涵洞档案', 108409, 'file-text', '/packages/culvert/pages/file/CulvertFile'],
        ],
      },
    ],
  },
  {
    name: '边坡漫水', symbol: 'mountain', sections: [
      {
        name: '边坡', colour: green, entries: [
          ['边坡监测', 108501, 'mountain', '/packages/slopeMontoring/pages/SlopeMontoringPage', 5],
          ['边坡档案', 108502, 'file-text', '/packages/slope/pages/manage/archiveMainPage'],
          ['边坡预警', 108503, 'bell-ringing', '/packages/slope/pages/manage/archivePage'],
          ['边坡巡查', 108504, 'walk', '/packages/slope/pages/dailyPatrol/dailPatrolTab'],
        ],
      },
      {
        name: '漫水点', colour: sky, entries: [
          ['漫水点巡查', 108511, 'droplet', '/packages/bridgeDailyXC/pages/bridgeDaily', 6],
          ['任务接收', 108512, 'inbox', '/packages/bridgeTask/pages/taskReceive/TaskReceive'],
          ['专项巡查', 108513, 'ripple', '/packages/bridgeTask/pages/patrol/TaskPatrol'],
          ['巡查审批', 108514, 'rubber-stamp', '/packages/bridgeTask/pages/approve/PatrolApprove'],
          ['专项统计', 108515, 'chart-bar', '/packages/bridgeTask/pages/statistical/TaskPatrolStatistical'],
          ['水位监测', 108516, 'pool', '/packages/mapCollection/pages/WaterBridge'],
        ],
      },
    ],
  },
  {
    name: '专项巡查', symbol: 'cloud-rain', sections: [
      {
        name: '重点巡查', colour: sky, entries: [
          ['任务下达', 108601, 'send', '/packages/priority/pages/issue/issueTaskList'],
          ['任务签收', 108602, 'inbox', '/packages/priority/pages/TaskTab'],
          ['雨前雨后巡查', 108603, 'cloud-rain', '/packages/priority/pages/PatrolTask'],
          ['处置建议', 108604, 'message-2-check', '/packages/priority/pages/PolicyTabs'],
          ['重点统计', 108605, 'chart-bar', '/packages/priority/pages/statistics/statistics'],
        ],
      },
      {
        name: '双巡检', colour: green, entries: [
          ['双巡检下达', 108611, 'send', '/packages/slope/pages/issue/issueTaskList'],
          ['双巡检签收', 108612, 'inbox', '/packages/slope/pages/priority/TaskTab'],
          ['双巡检', 108613, 'repeat', '/packages/slope/pages/priority/PatrolTask'],
          ['双巡检反馈', 108614, 'message-2-check', '/packages/slope/pages/priority/PolicyTabs'],
          ['双巡检统计', 108615, 'chart-bar', '/packages/slope/pages/statistics/statistics'],
        ],
      },
    ],
  },
  {
    name: '工程建设', symbol: 'crane', sections: [
      {
        name: '建设项目', colour: orange, entries: [
          ['在建项目', 103001, 'crane', '/packages/construct/pages/construct/constructList', 7],
          {
            name: '项目库', menuUrl: 103080, symbol: 'building-community', entries: [
              ['公路工程', 103081, 'road', '/packages/construct/pages/buildProject/buildProjectList?menuUrl=103081'],
              ['桥梁工程', 103082, 'building-bridge', '/packages/construct/pages/buildProject/buildProjectList?menuUrl=103082'],
              ['隧道工程', 103083, 'building-tunnel', '/packages/construct/pages/buildProject/buildProjectList?menuUrl=103083'],
              ['安防工程', 103084, 'fence', '/packages/construct/pages/buildProject/buildProjectList?menuUrl=103084'],
              ['养护工程库', 103091, 'tools', '/packages/construct/pages/buildProject/buildProjectList?menuUrl=103091'],
              ['建设进度', 103085, 'progress', '/packages/construct/pages/buildProject/progressList?menuUrl=103085'],
              ['养护进度', 103092, 'progress-check', '/packages/construct/pages/buildProject/progressList?menuUrl=103092'],
            ],
          },
          ['县道台账', 103011, 'notebook', '/packages/construct/pages/build/buildList?menuUrl=103011'],
          ['乡村道台账', 103012, 'notebook', '/packages/construct/pages/build/buildList?menuUrl=103012'],
          ['重点项目', 103002, 'star', '/packages/construct/pages/keynote/keynoteList'],
          ['养护工程', 103003, 'backhoe', '/packages/construct/pages/maintain/maintainList'],
          ['隐蔽工程', 103004, 'stack-2', '/packages/construct/pages/concealment/concealmentList'],
        ],
      },
      {
        name: '施工监管', colour: brown, entries: [
          ['质量安全', 103005, 'shield-check', '/packages/construct/pages/safety/safetyList'],
          ['督导服务', 103006, 'user-search', '/packages/construct/pages/security/securityList'],
          ['施工日志', 103007, 'notes', '/packages/construct/pages/fill/fillList'],
          ['领导监督', 103061, 'eye-check', '/packages/construct/pages/ensure/leadList?ensureType=1'],
          ['资金筹措', 103062, 'coins', '/packages/construct/pages/ensure/leadList?ensureType=2'],
          ['组织保障', 103063, 'sitemap', '/packages/construct/pages/ensure/leadList?ensureType=3'],
          ['统计报表', 103008, 'report-analytics', '/packages/construct/pages/statistics/statistics'],
        ],
      },
    ],
  },
  {
    name: '设备物资', symbol: 'tractor', sections: [
      {
        name: '设备', colour: brown, entries: [
          {
            name: '设备管理', menuUrl: 104100, symbol: 'tractor', home: 8, entries: [
              ['设备台账', 104101, 'backhoe', '/packages/deviceManage/pages/asset/deviceManageAssetTable'],
              ['设备保养', 104102, 'droplet-half-2', '/packages/deviceManage/pages/upkeep/deviceManageUpkeepTable'],
              ['设备维修', 104103, 'tool', '/packages/deviceManage/pages/maintain/deviceManageMaintainTable'],
              ['维修审批', 104104, 'rubber-stamp', '/packages/deviceManage/pages/maintain/deviceManageMaintainApproval'],
              ['设备调拨', 104105, 'transfer', '/packages/deviceManage/pages/allot/deviceManageAllotTable'],
              ['调拨审批', 104106, 'rubber-stamp', '/packages/deviceManage/pages/allot/deviceManageAllotApproval'],
              ['设备报废', 104107, 'recycle', '/packages/deviceManage/pages/scrap/deviceManageScrapTable'],
              ['报废审批', 104108, 'rubber-stamp', '/packages/deviceManage/pages/scrap/deviceManageScrapApproval'],
            ],
          },
        ],
      },
      {
        name: '物资', colour: orange, entries: [
          ['物资台账', 104201, 'packages', '/packages/deviceManageVL/pages/asset/deviceManageAssetTable'],
          ['物资保养', 104202, 'droplet-half-2', '/packages/deviceManageVL/pages/upkeep/deviceManageUpkeepTable'],
          ['物资维修', 104203, 'tool', '/packages/deviceManageVL/pages/maintain/deviceManageMaintainTable'],
          ['物资维修审批', 104204, 'rubber-stamp', '/packages/deviceManageVL/pages/maintain/deviceManageMaintainApproval'],
          ['物资调拨', 104205, 'transfer', '/packages/deviceManageVL/pages/allot/deviceManageAllotTable'],
          ['物资调拨审批', 104206, 'rubber-stamp', '/packages/deviceManageVL/pages/allot/deviceManageAllotApproval'],
          ['物资报废', 104207, 'recycle', '/packages/deviceManageVL/pages/scrap/deviceManageScrapTable'],
          ['物资报废审批', 104208, 'rubber-stamp', '/packages/deviceManageVL/pages/scrap/deviceManageScrapApproval'],
        ],
      },
    ],
  },
  {
    name: '路长办', symbol: 'building-bank', sections: [
      {
        name: '路长工作', colour: blue, entries: [
          ['工作通知', 105101, 'bell', '/packages/occasionPhoto/pages/NoticeManagerList'],
          ['动态任务', 105102, 'list-check', '/packages/occasionPhoto/pages/DynamicTaskList'],
          ['工作动态', 105103, 'news', '/packages/occasionPhoto/pages/WorkTrendsList'],
          ['路长名录', 105104, 'address-book', '/packages/occasionPhoto/pages/RoadDirectoryList'],
          ['红黑榜', 105105, 'trophy', '/packages/occasionPhoto/pages/RedBlackList'],
        ],
      },
      {
        name: '群众监督', colour: red, entries: [
          ['随手拍', 105201, 'camera', '/packages/occasionPhoto/pages/OccasionPhotoList'],
          ['民众上报', 105202, 'message-report', '/packages/publickReport/pages/publickReportList'],
          ['县级上报', 105203, 'building-community', '/packages/snv/pages/SNVOccasionPhotoList'],
          ['投诉电话', 105204, 'headset', '/packages/complaint/pages/Complaint'],
        ],
      },
    ],
  },
  {
    name: '道路安全', symbol: 'shield-check', sections: [
      {
        name: '车辆', colour: teal, entries: [
          ['三轮车', 106101, 'motorbike', '/packages/roadSafety/pages/VehicleList'],
          ['三轮车登记', 106110, 'playlist-add', '/packages/roadSafety/pages/VehicleAddEdit'],
          ['三轮车核查', 106102, 'clipboard-check', '/packages/roadSafety/pages/SiteCheckList'],
          ['登记三轮车核查', 106103, 'clipboard-plus', '/packages/roadSafety/pages/SiteCheckAddEdit'],
          ['面包车', 106104, 'car', '/packages/roadSafety/pages/CarVehicleList'],
          ['面包车登记', 106111, 'playlist-add', '/packages/roadSafety/pages/CarVehicleAddEdit'],
          ['面包车核查', 106105, 'clipboard-check', '/packages/roadSafety/pages/CarSiteCheckList'],
          ['登记面包车核查', 106106, 'clipboard-plus', '/packages/roadSafety/pages/CarSiteCheckAddEdit'],
          ['车辆摸排', 106107, 'zoom-check', '/packages/roadSafety/pages/AreaVehicleList'],
          ['销售登记', 106108, 'receipt', '/packages/roadSafety/pages/tricycle/salecarregister'],
          ['销售记录', 106109, 'history', '/packages/roadSafety/pages/tricycle/tricycleList'],
        ],
      },
      {
        name: '人员与隐患', colour: orange, entries: [
          ['人员登记', 106201, 'user-plus', '/packages/roadSafety/pages/use/carregister'],
          ['人员名单', 106202, 'users', '/packages/roadSafety/pages/use/informationList'],
          ['人员摸排', 106203, 'user-search', '/packages/roadSafety/pages/use/information'],
          ['隐患登记', 106204, 'barrier-block', '/packages/roadSafety/pages/pitfall/carregister'],
          ['隐患记录', 106205, 'list-details', '/packages/roadSafety/pages/pitfall/recordList'],
          ['安全统计', 106206, 'chart-pie', '/packages/roadSafety/pages/Statistics'],
          ['面包车统计', 106207, 'chart-pie-2', '/packages/roadSafety/pages/Statistics?type=1'],
          ['销售统计', 106208, 'chart-donut', '/packages/roadSafety/pages/Statistics?type=2'],
        ],
      },
    ],
  },
  {
    name: '公路档案', symbol: 'map-2', sections: [
      {
        name: '道路', colour: blue, entries: [
          ['道路档案', 107101, 'road', '/packages/road/road'],
          ['信息采集', 107102, 'map-pin-plus', '/packages/points/pages/pointList'],
          ['责任区块', 107103, 'grid-dots', '/packages/onusBlock/pages/OnusBlockInfo'],
          ['美丽乡村', 107104, 'home-eco', '/packages/beautifulVill/pages/BeautifulVillRecord'],
        ],
      },
      {
        name: '专项采集', colour: brown, entries: [
          ['井盖采集', 10461, 'manual-gearbox', '/packages/occasionPhoto/pages/SpecialRepairList?type=10461'],
          ['限高限宽', 10462, 'arrow-autofit-height', '/packages/occasionPhoto/pages/SpecialRepairList?type=10462'],
          ['涉路施工', 10463, 'barrier-block', '/packages/occasionPhoto/pages/SpecialRepairList?type=10463'],
          ['桥隧漫水', 10464, 'ripple', '/packages/occasionPhoto/pages/SpecialRepairList?type=10464'],
          ['线杆占道', 10465, 'building-broadcast-tower', '/packages/occasionPhoto/pages/SpecialRepairList?type=10465'],
        ],
      },
      {
        name: '动态地图', colour: teal, entries: [
          ['动态地图', 107201, 'map', '/packages/dynamic/pages/DynamicMap'],
          ['路网地图', 107202, 'map-2', '/packages/dynamic/pages/DynamicMap-gis'],
          ['影像地图', 107203, 'satellite', '/packages/dynamic/pages/DynamicMap-tdt'],
        ],
      },
      {
        name: '水利档案', colour: sky, entries: [
          ['河流', 107301, 'ripple', '/packages/nsbd-archive/pages/nsbdaRiverMapPage'],
          ['水库', 107302, 'pool', '/packages/nsbd-archive/pages/nsbdaReservoirMapPage'],
          ['渠道', 107303, 'wave-sine', '/packages/nsbd-archive/pages/nsbdaCanalMapPage'],
          ['高标准农田', 107304, 'plant', '/packages/nsbd-archive/pages/nsbdaHighStandardFarmlandMapPage'],
          ['工单中心', 107305, 'clipboard-list', '/packages/nsbd-work/pages/nsbdWorkCenter'],
        ],
      },
    ],
  },
  {
    name: '公文学习', symbol: 'file-check', sections: [
      {
        name: '公文', colour: blue, entries: [
          ['公文签收', 109101, 'file-check', '/packages/sendFile/page/SendFilePage', 9],
          ['公文催办', 109102, 'bell-ringing', '/packages/sendFile/page/SendFilePage?isUrge=1'],
          ['新闻管理', 109103, 'news', '/packages/news/page/NewsPage'],
          ['公告通知', 109104, 'speakerphone', '/packages/notice/page/NoticePage'],
        ],
      },
      {
        name: '学习', colour: violet, entries: [
          ['日常培训', 109201, 'school', '/packages/exam/pages/training/trainingPage'],
          ['考试中心', 109202, 'certificate', '/packages/exam/pages/examCenter'],
          ['考试管理', 109203, 'clipboard-list', '/packages/exam/pages/examManage'],
          ['区域考试', 109204, 'clipboard-data', '/packages/exam/pages/examManage?manageType=1'],
        ],
      },
    ],
  },
  {
    name: '统计考核', symbol: 'chart-bar', sections: [
      {
        name: '统计', colour: violet, entries: [
          ['综合统计', 110101, 'chart-bar', '/packages/statistics/pages/statistics/Statistics'],
          ['基础设施', 110102, 'building-bridge-2', '/packages/statisticsTwo/pages/basic/BasicFacility'],
          ['事件统计', 110103, 'chart-donut', '/packages/statisticsTwo/pages/event/EventStatistics'],
          ['路况统计', 110104, 'chart-line', '/packages/statisticsTwo/pages/road/RoadState'],
          ['预警总览', 110105, 'alert-octagon', '/packages/statisticsTwo/pages/warning/WarningOverview'],
        ],
      },
      {
        name: '考核', colour: orange, entries: [
          ['考核分数', 110201, 'award', '/packages/statistics/pages/check/CheckScoreAreaList'],
          ['区域考核', 110202, 'medal', '/packages/statistics/pages/checkArea/CheckAreaScoreAreaList'],
          ['季度考核', 110203, 'calendar-stats', '/packages/quarterlyExamine/pages/QuarterlyExamineList'],
          ['路线考核', 110204, 'scale', '/packages/quarterlyExamine/pages/QuarterlyExamineRoadList'],
        ],
      },
    ],
  },
  {
    name: '养护运营', symbol: 'truck', sections: [
      {
        name: '养护', colour: green, entries: [
          ['养护作业', 111301, 'trees', '/packages/maintainManage/pages/mmList'],
          ['养护资金', 111302, 'coin', '/packages/moneyManager/page/MoneyManagerPage'],
          ['资金流水', 111303, 'cash', '/packages/moneyManager/page/MoneyManagerPage?isManager=false'],
          ['灾毁保险', 111304, 'umbrella', '/packages/insurance/pages/InsuranceRecord'],
        ],
      },
      {
        name: '车辆与监控', colour: teal, entries: [
          ['养护车辆', 111101, 'truck', '/packages/maintainVehicle/pages/vehiclePage'],
          ['辅助驾驶报警', 111102, 'steering-wheel', '/packages/maintainVehicle/pages/driveAlarm'],
          ['驾驶员状态报警', 111103, 'user-exclamation', '/packages/maintainVehicle/pages/driveAlarm?type=2'],
          ['公路监控', 111401, 'device-cctv', '/packages/maintainVehicle/pages/deviceMonitor?type=2'],
          ['监控回放', 111402, 'player-track-prev', '/packages/maintainVehicle/pages/monitorBack?type=2'],
          ['云台控制', 111403, 'device-gamepad', '/packages/maintainVehicle/pages/monitorOperate?type=2'],
          ['工地监控', 111201, 'device-cctv', '/packages/maintainVehicle/pages/deviceMonitor'],
          ['工地回放', 111202, 'player-track-prev', '/packages/maintainVehicle/pages/monitorBack'],
          ['工地云台', 111203, 'device-gamepad', '/packages/maintainVehicle/pages/monitorOperate'],
          ['工地抓拍', 111204, 'photo', '/packages/maintainVehicle/pages/deviceCapturePage'],
        ],
      },
      {
        name: '气象', colour: sky, entries: [
          ['气象监测', 111501, 'temperature', '/packages/weatherMonitor/page/WeatherMonitor'],
          ['雨量统计', 111502, 'cloud-rain', '/packages/weatherMonitor/page/RainStatistics'],
        ],
      },
    ],
  },
]

/** Stand beside the groups: the first for patrollers, the second for everybody else. */
export const signIns: Entry[] = [
  ['我的巡查', 102501, 'map-pin-check', '/packages/signIn/pages/signIn'],
  ['巡查管理', 102502, 'clipboard-check', '/packages/signIn/pages/signStatistics'],
]
