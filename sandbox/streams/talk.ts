/*
 * Plays the crew's end of a voice call over WebSocket. An upgrade request whose address has the
 * kind "talk" becomes a socket and a record in its world's traffic; the record counts what arrives
 * and keeps how the call ended.
 */
import { readFileSync } from 'node:fs'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer, type WebSocket } from 'ws'
import { readAddress, trafficOf, type Talk } from './traffic.ts'

const sockets = new WebSocketServer({ noServer: true })
const voice = readFileSync(new URL('../media/voice.mp3', import.meta.url))
/** Five seconds of 16-bit samples at 16 kHz. */
const SENTENCE = 160_000

/**
 * Open sockets only, kept apart from the records, which must stay plain data to be sent as JSON.
 */
const lines = new Map<Talk, WebSocket>()

/** The crew greets whoever calls, and answers each sentence that it has heard. */
function listen(socket: WebSocket, talk: Talk) {
  lines.set(talk, socket)
  socket.send(voice)
  socket.on('message', (data) => {
    // With 159,000 bytes heard, a message of 2,000 lifts the count from 0 to 1 and earns an
    // answer. A message that completes two sentences still gets one.
    const sentences = Math.floor(talk.bytes / SENTENCE)
    talk.messages++
    talk.bytes += data.length
    if (Math.floor(talk.bytes / SENTENCE) > sentences) socket.send(voice)
  })
  socket.on('error', () => socket.terminate())
  socket.on('close', (code, reason) => {
    talk.closed = { code, reason: reason.toString() }
    lines.delete(talk)
  })
}

export function upgrade(url: URL, req: IncomingMessage, connection: Duplex, head: Buffer) {
  const address = readAddress(url)
  if (address?.kind !== 'talk') return
  sockets.handleUpgrade(req, connection, head, (socket) => {
    const talk = { name: address.name, messages: 0, bytes: 0 }
    trafficOf(address.world).talks.push(talk)
    listen(socket, talk)
  })
}

/** The vehicles drive into a dead spot. */
export const cutTalks = (world: string) => trafficOf(world).talks.forEach(talk => lines.get(talk)?.terminate())
