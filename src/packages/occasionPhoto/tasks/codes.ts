type Texts = Record<number, string>

export const results: Texts = { 1: '已完成', 2: '未完成' }
export const checkTypes: Texts = { 1: '季度检查', 2: '红黑榜' }
/** Of `deleteApply`; any other code means that nobody has applied. */
export const closeOutStates: Texts = { 1: '待审核', 3: '销号驳回', 4: '销号通过' }
/** Of the filter's `appStatus`. */
export const filterStates: Texts = { ...closeOutStates, 2: '未申请' }
