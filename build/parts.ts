import type { Rolldown } from 'vite'

/**
 * The files that the code comes in. Left to itself the bundler makes hundreds, and over a slow network each takes its
 * time. A module goes into the first of these that wants it.
 */
export const parts: Rolldown.CodeSplittingGroup[] = [
  { name: 'film', tags: ['$initial'], test: '/src/areas/video/', includeDependenciesRecursively: false },
  // All that the app has before its first screen. Web pages in frames begin with a part of it.
  {
    name: 'start',
    tags: ['$initial'],
    test: /\b@?(vue|vite)\/|\/src\/(?!reader)\w+\//,
    entriesAware: true,
    entriesAwareMergeThreshold: 20_000,
  },
  // What comes as soon as that stands.
  { name: 'launch', test: /\/src\/(app\/|areas\/[\w-]+\/pages\.ts)/ },
  { name: 'home', test: /\/src\/areas\/(home|account\/mine)\// },
  {
    name: 'common',
    test: /\/src\/(phone|request|store|ui|utils|areas\/(video|question|support))\/|\/vant\//,
  },
  {
    name: id => /\/src\/areas\/([\w-]+)\//.exec(id)?.[1] ?? null,
    debugName: 'areas',
    includeDependenciesRecursively: false,
  },
]
