import { useToken } from './session'
import { readObject, writeObject } from './shell'

/*
 * The password kept for the new login after a lost session. A few tries with a refused one lock the user's account, so it is tried once.
 * The shell hands the same one to all its web views: the first that is refused notes the shell's session for the others, and the next session may bring a new password.
 */

const key = 'refused_session'

export function mayTryPassword() {
  const { userPwd, shellSession } = useToken()
  return !!userPwd && (!shellSession || readObject(key) !== shellSession)
}

export function forgetPassword() {
  const token = useToken()
  token.userPwd = ''
  if (token.shellSession) writeObject(key, token.shellSession)
}
