export interface TableColumn<Row> {
  title: string
  /** An empty one is shown as "-". */
  value: (row: Row) => string | number | null | undefined
  color?: (row: Row) => string | undefined
}
