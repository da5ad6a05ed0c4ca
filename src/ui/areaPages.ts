import type { Component } from 'vue'
import type { PageContent, Route } from '@/phone/pages'

type PageSource = (route: Route) => Promise<PageContent>
type Load = () => Promise<{ default: Component }>

/** Which component serves which route of an area. */
export type AreaPages = Partial<Record<Route, PageSource>>

/** A row of an area's table: the page's component, and the settings that set it apart from its twins. */
export function page(load: Load, settings?: PageContent['settings']): PageSource {
  return async () => ({ component: (await load()).default, settings })
}

/** The same for larger settings: their `table` is in a file of its own, which is loaded with the first of its pages. */
export function rowPage(
  load: Load,
  name: string,
  table: () => Promise<Partial<Record<Route, unknown>>>,
): PageSource {
  return async route => {
    const [{ default: component }, rows] = await Promise.all([load(), table()])
    return { component, settings: { [name]: rows[route] } }
  }
}
