/** The title of a page about one patroller. */
export const completionTitle = (name?: string | null) => `${name ?? ''} 巡查完成情况`.trim()
