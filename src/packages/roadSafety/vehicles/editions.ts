import type { VehicleEdition } from './edition'
import { minibuses } from './minibuses'
import { tricycles } from './tricycles'

export type VehicleKind = 'tricycle' | 'minibus'

/** A page hands its edition only that edition's own records and drafts, so it need not know their keys. */
export const editionOf = (kind: VehicleKind) => (kind === 'tricycle' ? tricycles : minibuses) as unknown as VehicleEdition
