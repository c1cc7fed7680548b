import type Mpegts from 'mpegts.js'

/**
 * Fetches a stream for the player. Its own way hangs up only when the next bytes arrive: the line of a stream that stalls
 * would stay open, and a browser opens no more than six to one server. `heard` gets the bytes as they come.
 */
export function lineFor({ BaseLoader, LoaderErrors, LoaderStatus }: typeof Mpegts, heard: (bytes: Uint8Array) => void): Mpegts.CustomLoaderConstructor {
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
        let received = 0
        for (let part = await reader.read(); !part.done; part = await reader.read()) {
          if (signal.aborted) return
          this._status = LoaderStatus.kBuffering
          heard(part.value)
          this.onDataArrival(part.value.buffer, range.from + received, received += part.value.length)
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
