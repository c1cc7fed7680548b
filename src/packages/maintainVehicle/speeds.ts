/** The speeds at which tracks and recordings are played, each named by its factor and this unit. */
export const speedsIn = (unit: string) => [1, 1.5, 2, 2.5, 3].map(factor => ({ factor, label: `${factor}${unit}` }))
