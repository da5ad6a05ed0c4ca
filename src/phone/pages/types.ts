import type { Component } from 'vue'

/** How a page's window looks and what it is told; a field left out has the app's default. */
export interface PageStyle {
  /** Text of the navigation bar. */
  title?: string
  /** One of the tab bar's pages: it stays alive, and is reached only by switching tabs or a relaunch. */
  tab?: true
  /** The phone's back key leaves the app here instead of closing the page. */
  quit?: true
  /** The phone may be turned here; every other page is held upright. */
  turns?: true
  /** The page draws its own header, beneath the status bar. */
  customBar?: true
  /** Pulling the page down asks it to load again; the value says where the indicator stands. */
  refresh?: 'plain' | '5%' | '15%'
  /** How near to its end a page counts as scrolled to the bottom. */
  bottomPx?: number
  background?: 'transparent' | 'black'
  /** It has no night look. */
  staysLight?: true
  opening?: 'fade-in' | 'pop-in'
  /** Text of a button in the navigation bar. */
  barButton?: string
}

/** The app names its routes here, so that a navigation to a page that does not exist does not compile. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Register {}

export type Route = Register extends { route: infer R extends string } ? R : string

/** What a page was opened with: texts, exactly as the opener gave them. */
export type Query = Readonly<Record<string, string | undefined>>

/** What an opener may give. A value that is missing stays missing; it never travels as the text "undefined". */
export type QueryInput = Readonly<Record<string, string | number | boolean | null | undefined>>

/** What fills a page: its component, and the settings that set it apart from its twins. */
export interface PageContent {
  component: Component
  settings?: Record<string, unknown>
}

export interface TabItem {
  route: Route
  text: string
  icon: string
  selectedIcon: string
}

export type Navigation = 'navigateTo' | 'redirectTo' | 'switchTab' | 'reLaunch' | 'navigateBack'
