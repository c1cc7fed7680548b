export type { RowsAnswer, RowsPage } from './answer'
export type { RowsLoad, RowsQuery } from './usePagedRows'
