/** 12345 → "K12+345". */
export const pileOfMetres = (metres: number) => `K${Math.floor(metres / 1000)}+${String(metres % 1000).padStart(3, '0')}`

/** 12.345 → "K12+345". */
export const pileOfKilometres = (kilometres: number) => `K${kilometres.toFixed(3).replace('.', '+')}`
