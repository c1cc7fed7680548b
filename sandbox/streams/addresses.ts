import type { Call } from '../backend/feature.ts'

const streams = ({ backend }: Pick<Call, 'backend'>) => backend.replace('/backend/', '/streams/')

/** An endless FLV stream. The name decides which clip it shows; it needs no ending. */
export const liveAddress = (call: Pick<Call, 'backend'>, name: string) => `${streams(call)}live/${encodeURIComponent(name)}`
/** More than a minute of FLV that arrives as fast as the line allows. */
export const recordingAddress = (call: Pick<Call, 'backend'>, name: string) => `${streams(call)}recording/${encodeURIComponent(name)}`
/** The WebSocket of a vehicle's crew. */
export const talkAddress = (call: Pick<Call, 'backend'>, name: string) => `${streams(call).replace(/^http/, 'ws')}talk/${encodeURIComponent(name)}`
/** A protocol that a platform names and that nobody serves here. */
export const unservedAddress = (call: Pick<Call, 'backend'>, name: string) => `${streams(call)}unserved/${encodeURIComponent(name)}`
