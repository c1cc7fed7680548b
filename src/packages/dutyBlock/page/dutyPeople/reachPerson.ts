import { contactActions } from '@/core/contacts/ContactActionUtil'
import { isMTByType } from '@/core/mode'
import { callPhone, videoCall, voiceCall } from '@/core/shell'
import { makePhoneCall } from '@/platform/device'
import { chooseAction, toast } from '@/platform/messages'

interface Reachable { displayName?: string; mobile?: string | null }

function dial({ mobile, displayName }: Reachable) {
  if (!mobile) toast('暂无联系电话')
  else if (isMTByType()) callPhone(mobile, displayName)
  else makePhoneCall(mobile)
}

/** Offers a call by telephone, voice or video. Unlike the address book it hands over the roster's row as it is, and remembers nobody. */
export async function reachPerson(person: Reachable) {
  const chosen = await chooseAction(contactActions.map(({ name }) => ({ name, color: '#2E5BFD' })))
  if (chosen === 0) dial(person)
  if (chosen === 1) voiceCall([person])
  if (chosen === 2) videoCall([person])
}
