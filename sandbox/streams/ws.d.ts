/** The little that the sandbox uses of this library, which brings no types. */
declare module 'ws' {
  import type { IncomingMessage } from 'node:http'
  import type { Duplex } from 'node:stream'

  export interface WebSocket {
    send(data: Buffer): void
    terminate(): void
    on(event: 'message', listener: (data: Buffer) => void): void
    on(event: 'close', listener: (code: number, reason: Buffer) => void): void
    on(event: 'error', listener: (fault: Error) => void): void
  }
  export class WebSocketServer {
    constructor(options: { noServer: true })
    handleUpgrade(req: IncomingMessage, connection: Duplex, head: Buffer, opened: (socket: WebSocket) => void): void
  }
}
