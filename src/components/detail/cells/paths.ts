/** The stored paths of a row; pages write "-" where there are none. */
export const pathsOf = (value: unknown) => String(value ?? '').split(';').filter(path => path && path !== '-')
