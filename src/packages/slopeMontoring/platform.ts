import { settings } from '@/settings'
import { ACCEPTED, SlopeMontoringApi, type PlatformAnswer } from './SlopeMontoringApi'

class Refusal extends Error {}

/** The data of an accepted answer. Any other fails, with the platform's words or these. */
export async function acceptedData<T>(asked: Promise<PlatformAnswer<T> | null>, refused: string) {
  const answer = await asked
  if (answer?.code !== ACCEPTED) throw new Refusal(answer?.message || refused)
  return answer.data
}

/** What the user is told of a failed load; the browser's own words for a lost connection are not for them. */
export const reasonOf = (fault: unknown, otherwise: string) => fault instanceof Refusal ? fault.message : otherwise

/** A page's sign-in with the deployment's account: made once, shared by loads that overlap, and tried anew after a failure. */
export function signInOnce() {
  let signedIn: Promise<unknown> | undefined
  return () => signedIn ??= acceptedData(SlopeMontoringApi.platformLogin(settings.slopeLoginName, settings.slopePassword), '登录失败')
    .catch((fault) => {
      signedIn = undefined
      throw fault
    })
}
