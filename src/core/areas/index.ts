export { AreaChooseDialogApi, getP2VList, type AreaListResponse } from './AreaChooseDialogApi'
export {
  areasByParent, buildAreaTree, collectAreaChain, findAreasById, findAreasByName, getAreaById, getAreaByName, getAreaPathText, getChildAreas, getRootArea,
  type AreaId, type AreaTreeNode, type P2VArea,
} from './P2VListUtil'
