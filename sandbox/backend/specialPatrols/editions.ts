import type { Answer, Call, Feature } from '../feature.ts'

export type Edition = 'key' | 'slope'
export const SERVICE = 'road-slope-project/'
export const prefixes: Record<Edition, string> = { key: `${SERVICE}specialInspect/`, slope: SERVICE }

export type EditionHandler = (call: Call, edition: Edition) => Answer

/** Plays each action under the path of both editions; only the path tells which one is asked. */
export const inBothEditions = (controller: string, actions: Record<string, EditionHandler>): Feature => Object.fromEntries(
  (['key', 'slope'] as const).flatMap(edition => Object.entries(actions).map(([action, handler]) =>
    [`${prefixes[edition]}${controller}/${action}`, (call: Call) => handler(call, edition)])),
)
