import { kinds } from '../kinds'

const [slope, bridge, tunnel] = kinds

/** The kinds in the order of the statistics; a section starts with the first. */
export const switchKinds = [bridge, tunnel, slope]
