import type { Component } from 'vue'
import type { PageSource, Route } from '@/phone/pages'

/** Which component serves which route of an area. */
export type AreaPages = Partial<Record<Route, PageSource>>

/** A row of an area's table: the page's component, and the settings that set it apart from its twins. */
export function page(
  load: () => Promise<{ default: Component }>,
  settings?: Record<string, unknown>,
): PageSource {
  return { load: async () => (await load()).default, settings }
}
