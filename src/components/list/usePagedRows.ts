import { ref, shallowRef, type Ref } from 'vue'
import type { PageQuery } from '@/core/request'
import { readAnswer, type RowsAnswer } from './answer'

/** One load under way. Once a newer load has begun, telling it anything does nothing. */
export interface RowsLoad<T> extends PageQuery {
  /** Nobody waits for its answer any more: what it says is neither shown nor told. */
  readonly ended: boolean
  /** Ends the load with rows, a server's answer, or `false` for a failure. */
  complete: (answer: RowsAnswer<T>) => void
}

/**
 * Asks for one page. Answers by its promise, or by `load.complete(…)`: now, later or never.
 * A promise without a value ends the load and leaves the rows alone.
 */
export type RowsQuery<T> = (page: PageQuery, load: RowsLoad<T>) => RowsAnswer<T> | void | Promise<RowsAnswer<T> | void>

/** Why rows are being loaded: asked by the page, by pulling down, or by reaching the end. */
export type LoadKind = 'reload' | 'pull' | 'more'

interface Options<T> {
  query: () => RowsQuery<T> | undefined
  pageSize: () => number
  /** One answer holds all rows. */
  whole: () => boolean
  /** Reloads that follow each other within this time send one query. */
  wait: () => number
}

/** The rows of a paged list and how they come: only the newest load counts, and a failed one changes no row. */
export function usePagedRows<T>({ query, pageSize, whole, wait }: Options<T>) {
  const rows = ref([]) as Ref<T[]>
  const loading = ref<LoadKind | null>(null)
  const failed = ref<LoadKind | null>(null)
  const more = ref(false)
  /** The number of the last page that was loaded; 0 before the first. */
  const loaded = ref(0)
  /** The rows may be older than a change, or belong to another choice: from a reload until a first page has come. */
  const outdated = ref(false)
  const newest = shallowRef<RowsLoad<T>>()
  let count = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  /** Rows taken away since the last load have moved the server's pages: the page that they left short is asked again. */
  function nextPage(size: number) {
    const gone = count - rows.value.length
    if (gone <= 0 || count !== loaded.value * size) return { pageNo: loaded.value + 1, from: rows.value.length }
    const full = Math.floor(rows.value.length / size)
    return { pageNo: full + 1, from: full * size }
  }

  /** A load under way counts no more. */
  function drop() {
    clearTimeout(timer)
    newest.value = undefined
    loading.value = failed.value = null
  }

  /** Starts again from the first page, whatever is under way. */
  function reload() {
    if (!query()) return
    drop()
    outdated.value = true
    loading.value = 'reload'
    timer = setTimeout(() => load('reload'), wait())
  }

  function load(kind: LoadKind) {
    const ask = query()
    if (!ask) return
    drop()
    if (kind === 'reload') outdated.value = true
    const size = pageSize()
    const { pageNo, from } = kind === 'more' ? nextPage(size) : { pageNo: 1, from: 0 }
    const page = { pageNo, pageSize: size }
    const mine: RowsLoad<T> = {
      ...page,
      get ended() { return newest.value !== mine },
      complete(answer) {
        if (newest.value !== mine) return
        drop()
        const read = readAnswer(answer, page)
        if (!read) {
          failed.value = kind
          return
        }
        rows.value = [...rows.value.slice(0, from), ...read.rows]
        count = rows.value.length
        loaded.value = pageNo
        if (kind !== 'more') outdated.value = false
        more.value = read.more && !whole()
      },
    }
    newest.value = mine
    loading.value = kind
    /** Ended without a word about rows; they may still come. */
    const quiet = () => {
      if (newest.value !== mine) return
      loading.value = null
      more.value = outdated.value = false
      loaded.value ||= 1
    }
    const broken = (fault: unknown) => {
      console.warn('列表加载失败', fault)
      mine.complete(false)
    }
    try {
      const answer = ask(page, mine)
      if (answer instanceof Promise) answer.then(value => value === undefined ? quiet() : mine.complete(value), broken)
      else if (answer !== undefined) mine.complete(answer)
    } catch (fault) {
      broken(fault)
    }
  }

  /** Shows these rows and no others. */
  function show(given: T[]) {
    drop()
    more.value = outdated.value = false
    loaded.value = 1
    rows.value = given
    count = given.length
  }

  return { rows, loading, failed, more, loaded, outdated, newest, load, reload, show, drop }
}
