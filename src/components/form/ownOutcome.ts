import type { ApiResponse } from '@/core/request'
import { accepted, textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { orLost } from '@/platform/outcome'
import type { Page } from '@/platform/pages'
import type { AddModel } from './types'

/** The hooks of a form that tells and follows its success itself. A refusal without a text, and no answer, say `failure`. */
export function ownOutcome(page: Page, failure: string, saved: (answer: ApiResponse) => unknown): Pick<AddModel, 'requestB' | 'requestE'> {
  return {
    requestB(answer) {
      page.hideLoading()
      return accepted(answer) ? saved(answer) : toast(orLost(page, textOf(answer, failure)))
    },
    requestE(fault) {
      console.warn(failure, fault)
      page.hideLoading()
      toast(orLost(page, failure))
    },
  }
}
