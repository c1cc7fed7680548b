/** What the signed-in user may do with an event now; the server decides and names it. */
export interface FlowButton {
  /** "0002" withdraw, "0003" feedback, "0004" hand on, "0005" archive. */
  buttonCode: string
  buttonName: string
}

export const ButtonCode = { Withdraw: '0002', Feedback: '0003', HandOn: '0004', Archive: '0005' } as const
