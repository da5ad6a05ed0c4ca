interface Rows {
  list?: readonly { content: string }[] | null
  lists?: readonly { content: string }[] | null
}

/** Finds a text that becomes a row of a list: how many there say the same. */
export const saying = (text: string) => (rows: Rows | null) =>
  (rows?.list ?? rows?.lists ?? []).filter(({ content }) => content === text).length
