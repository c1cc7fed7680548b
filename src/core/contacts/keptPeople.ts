import { readObject, writeObject } from '@/core/shell'
import { parseJson } from '@/platform/json'
import type { ContactCard } from './cards'

/*
 * People whom the device keeps for whoever uses it. Another web view may have changed a list meanwhile,
 * so every change starts from what is stored now. Outside the native shell the lists are empty and keep nothing.
 */
const recentKey = 'rural_contact_recent_people'
const favouriteKey = 'rural_contact_favorite_people'
const MOST_RECENT = 10

function read(key: string): ContactCard[] {
  const list = parseJson(readObject(key))
  return Array.isArray(list) ? list : []
}
function write(key: string, people: ContactCard[]) {
  writeObject(key, JSON.stringify(people))
  return people
}

export const contactDisplayName = (card: { name?: string; displayName?: string; userName?: string }) => card.name || card.displayName || card.userName || '联系人'
/** Tells people apart, whichever list they come from. */
export const contactKey = (card: Partial<ContactCard>) => String(card.userId || card.id || card.mobile || card.work || contactDisplayName(card))

export const readRecentContacts = () => read(recentKey)
/** The person comes first, and only once. */
export function addRecentContact(card: ContactCard, list = readRecentContacts()) {
  const key = contactKey(card)
  const name = contactDisplayName(card)
  const person = { ...card, id: card.id || `contact-${key}`, name, displayName: card.displayName || name, tags: Array.isArray(card.tags) ? card.tags : [] }
  return write(recentKey, [person, ...list.filter(other => contactKey(other) !== key)].slice(0, MOST_RECENT))
}

/** Whether a card stands for the user with this id. */
export const isPerson = (card: ContactCard, id: unknown) => String(card.userId || card.id) === String(id)

export const readFavourites = () => read(favouriteKey)
export const addFavourite = (card: ContactCard) => write(favouriteKey, [card, ...readFavourites().filter(other => !isPerson(other, card.userId))])
export const removeFavourite = ({ id }: ContactCard) => write(favouriteKey, readFavourites().filter(other => other.id !== id))
