import type Mpegts from 'mpegts.js'

/**
 * Fetches a stream for the player. Its own way hangs up only when the next bytes arrive: the line of a stream that stalls
 * would stay open, and a browser opens no more than six to one server.
 * `pass` gets the bytes as they come, and gives those that go on to the player.
 */
export function lineFor({ BaseLoader, LoaderErrors, LoaderStatus }: typeof Mpegts, pass: (bytes: Uint8Array<ArrayBuffer>) => Uint8Array<ArrayBuffer>): Mpegts.CustomLoaderConstructor {
  return class extends BaseLoader {
    readonly line = new AbortController()

    constructor(readonly seeking: Mpegts.SeekHandler) {
      super('line')
      this._needStash = true
    }

    async open(source: Mpegts.MediaSegment, range: Mpegts.Range) {
      const { signal } = this.line
      const fail = (kind: string, code: number, msg: string) => {
        this._status = LoaderStatus.kError
        this.onError(kind as never, { code, msg })
      }
      this._status = LoaderStatus.kConnecting
      try {
        const { url, headers } = this.seeking.getConfig(source.url, range)
        const answer = await fetch(url, { headers: headers as HeadersInit, signal })
        if (!answer.ok) return fail(LoaderErrors.HTTP_STATUS_CODE_INVALID, answer.status, answer.statusText)
        const length = Number(answer.headers.get('Content-Length'))
        this.onContentLengthKnown(length)

        const reader = answer.body!.getReader()
        let [received, given] = [0, 0]
        for (let part = await reader.read(); !part.done; part = await reader.read()) {
          if (signal.aborted) return
          this._status = LoaderStatus.kBuffering
          received += part.value.length
          const bytes = pass(part.value)
          this.onDataArrival(bytes.buffer, range.from + given, given += bytes.length)
        }
        if (received < length) return fail(LoaderErrors.EARLY_EOF, -1, '')
        this._status = LoaderStatus.kComplete
        this.onComplete(range.from, range.from + received - 1)
      } catch (fault) {
        if (signal.aborted) return
        const { message } = fault as Error
        fail(message === 'network error' ? LoaderErrors.EARLY_EOF : LoaderErrors.EXCEPTION, -1, message)
      }
    }

    abort() {
      this.line.abort()
      this._status = LoaderStatus.kComplete
    }

    destroy() {
      this.abort()
      super.destroy()
    }
  }
}
