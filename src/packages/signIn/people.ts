import { shallowRef } from 'vue'

/** The keys of the two person lists. */
export const SIGNED = '1'
export const MISSING = '2'

const firstOf = (text?: string | null) => [...text ?? ''][0] ?? ''

const pinyinOf = shallowRef<(sign: string) => string>()

/** The table is large, so nothing waits for it: until it is there, and without a network, a badge shows the name's first character. */
export async function fetchPinyin() {
  try {
    const { pinyin } = await import('pinyin-pro')
    pinyinOf.value ??= sign => pinyin(sign, { toneType: 'none', surname: 'head' })
  } catch (fault) {
    console.warn('拼音表加载失败', fault)
  }
}

export const badgeLetter = (name?: string | null) => firstOf(pinyinOf.value?.(firstOf(name)) || name).toUpperCase()
