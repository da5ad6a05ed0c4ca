import { resolve } from 'node:path'
import type { Rolldown } from 'vite'

/** What the app loads before its first screen. */
const beginning = new Set<string>()

function ofBeginning(id: string, context: Rolldown.ChunkingContext): string | null {
  const follow = (module: string) => {
    if (beginning.has(module)) return
    beginning.add(module)
    context.getModuleInfo(module)?.importedIds.forEach(follow)
  }
  follow(resolve('index.html'))
  return beginning.has(id) ? 'start' : null
}

/**
 * The files that the code comes in. Left to itself the bundler makes hundreds, and over a slow network each takes its
 * time. A module goes into the first of these that wants it.
 */
export const parts: Rolldown.CodeSplittingGroup[] = [
  {
    name: ofBeginning,
    debugName: 'start',
    tags: ['$initial'],
    // Web pages in frames begin with a part of it.
    entriesAware: true,
    entriesAwareMergeThreshold: 20_000,
  },
  // What these web pages have beyond it.
  { name: 'film', tags: ['$initial'], test: /\/src\/(areas|phone|ui)\// },
  // What comes as soon as the first screen stands, and then the tabs.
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
