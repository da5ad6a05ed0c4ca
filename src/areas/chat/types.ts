/** The group of a class. */
export interface ClassGroup {
  group_id: number | string
  name: string
  icon: string
}
