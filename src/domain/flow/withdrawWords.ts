/** How a withdrawal is told, in either flow: `act({ ...withdrawWords, send })`. */
export const withdrawWords = { done: ({ desc }: { desc?: string | null }) => desc ?? '', refused: '撤回失败', failed: '撤回失败' }
