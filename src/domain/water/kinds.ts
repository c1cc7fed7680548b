/** What a water object is, as pages and work orders name it: `stateTypeInt`. */
export const WaterArchiveKind = { River: 1, Reservoir: 2, Canal: 3, Farmland: 4 } as const
export type WaterArchiveKind = typeof WaterArchiveKind[keyof typeof WaterArchiveKind]

export const waterKinds: { name: string; value: WaterArchiveKind }[] = [
  { name: '河流', value: WaterArchiveKind.River },
  { name: '水库', value: WaterArchiveKind.Reservoir },
  { name: '干渠', value: WaterArchiveKind.Canal },
  { name: '高标准农田', value: WaterArchiveKind.Farmland },
]

/** The rows of a marker's card. It counts river and reservoir the other way round. */
export const MarkerCardType = { Reservoir: 1, River: 2, Canal: 3, Farmland: 4 } as const
export type MarkerCardType = typeof MarkerCardType[keyof typeof MarkerCardType]
