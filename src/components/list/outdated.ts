import type { InjectionKey, Ref } from 'vue'

/** The rows of the list around a row are outdated and can't be swiped. */
export const outdatedRows: InjectionKey<Readonly<Ref<boolean>>> = Symbol('outdated rows')
