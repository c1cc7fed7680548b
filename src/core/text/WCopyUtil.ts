/** A copy that shares nothing with its source; functions are dropped and dates become texts. */
export const deepCopy = <T>(value: T): T => value ? JSON.parse(JSON.stringify(value)) : value
