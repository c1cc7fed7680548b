import { isMTByType, isPLVByType } from '@/core/mode'
import { openOwnPage } from '@/core/openOwnPage'
import { callPhone, videoCall, voiceCall } from '@/core/shell'
import { makePhoneCall } from '@/platform/device'
import { chooseAction, toast } from '@/platform/messages'
import { calledUser, type ContactCard } from './cards'
import { ContactApi } from './ContactApi'
import { addRecentContact, contactDisplayName } from './keptPeople'
import type { PersonRecord, UsersAnswer } from './records'

/** What can be done with a person, in the order of the action sheet. */
export const contactActions = ['拨打电话', '语音通话', '视频通话'].map(name => ({ name, color: '#2E5BFE' }))
export const getContactSheetTitle = (card?: ContactCard) => card ? `${contactDisplayName(card)} · 联系方式已隐藏` : '联系'

/** Offers the ways to reach a person. Whoever was reached heads the recent contacts, which are given back. */
export async function contactPerson(card: ContactCard) {
  const chosen = await chooseAction(contactActions, { title: getContactSheetTitle(card) })
  if (handleContactAction(chosen, card)) return addRecentContact(card)
}

/** Does the chosen action; tells whether it counts as done. */
export function handleContactAction(index: number, card?: ContactCard): boolean {
  if (!card || !contactActions[index]) return false
  if (index === 0) return dial(card)
  void call(card, contactActions[index].name, index === 1 ? voiceCall : videoCall)
  return true
}

function dial(card: ContactCard) {
  if (!card.mobile) {
    toast('暂无联系电话')
    return false
  }
  if (isMTByType() || isPLVByType()) callPhone(String(card.mobile), contactDisplayName(card))
  else makePhoneCall(card.mobile)
  return true
}

function usersIn(data: UsersAnswer): PersonRecord[] {
  if (Array.isArray(data)) return data
  if (!data || typeof data !== 'object') return []
  return [data.list, data.records, data.rows, data.userList, data.users].find(Array.isArray) ?? [data]
}

async function call(card: ContactCard, label: string, start: (users: object[]) => void) {
  const id = card.userId || (/^\d+$/.test(card.id) ? card.id : '')
  if (!id) return toast('暂无用户信息，无法发起通话')
  const unknown = `${label}用户信息获取失败`
  try {
    const { code, desc, data } = await ContactApi.getUsersByIds([id])
    if (code && Number(code) !== 200) return toast(desc || unknown)
    const rows = usersIn(data)
    if (!rows.length) return toast(unknown)
    const own = [card.userId, card.id].filter(Boolean).map(String)
    const user = calledUser(card, rows.find(row => own.includes(String(row.userId || row.id))) ?? rows[0])
    start([user])
    toast(`发起与${contactDisplayName(user)}的${label}`)
  } catch (fault) {
    console.warn(unknown, fault)
    toast(unknown)
  }
}

/** The user behind a card: told by the card, or by the end of its id. */
export const personId = ({ userId, id }: ContactCard) => userId || /^(?:agency-[^-]+|search|duty|duty-component)-(\d+)$/.exec(id)?.[1]

/** Opens a person's page; false when nobody knows whose. */
export function openPerson(id: number | string | undefined) {
  if (id) void openOwnPage(`/pages/contact/ContactPeopleInfoPage?userId=${encodeURIComponent(id)}`, { hidesStatusBar: false })
  else toast('暂无人员详情')
  return !!id
}
