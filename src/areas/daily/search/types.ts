import type { Id } from '@/areas/question'

export interface KnowledgePoint {
  id: Id
  title: string
  /** Markup with formulas. */
  content?: string
}
