export interface KnowledgePoint {
  id: number
  title: string
  /** Markup with formulas. */
  content?: string
}
