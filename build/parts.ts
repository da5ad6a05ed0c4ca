import { resolve } from 'node:path'
import type { Rolldown } from 'vite'

/** The modules that the app needs for its first screen. */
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
 * The files that the code is bundled into. By itself the bundler makes hundreds, and over a slow network each costs
 * time. A module goes into the first of these groups that matches it.
 */
export const parts: Rolldown.CodeSplittingGroup[] = [
  {
    name: ofBeginning,
    debugName: 'start',
    tags: ['$initial'],
    // The web pages that the app shows in frames need only some of these modules: they get a file of their own.
    entriesAware: true,
    entriesAwareMergeThreshold: 20_000,
  },
  // What else these web pages need.
  { name: 'film', tags: ['$initial'], test: /\/src\/(areas|phone|ui)\// },
  // Loaded as soon as the first screen is shown; the tabs follow.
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
