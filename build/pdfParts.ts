import { readdir, readFile } from 'node:fs/promises'
import type { Plugin } from 'vite'

const source = 'node_modules/pdfjs-dist'

/** Serves under /pdf/ what some documents need besides the code: character maps, fonts and picture decoders. */
export function pdfParts(): Plugin {
  return {
    name: 'pdf-parts',
    configureServer(server) {
      server.middlewares.use((request, _, next) => {
        request.url = request.url?.replace(/^\/pdf\//, `/${source}/`)
        next()
      })
    },
    async generateBundle() {
      for (const folder of ['cmaps', 'standard_fonts', 'wasm'])
        for (const file of await readdir(`${source}/${folder}`)) {
          const path = `${folder}/${file}`
          this.emitFile({
            type: 'asset',
            fileName: `pdf/${path}`,
            source: await readFile(`${source}/${path}`),
          })
        }
    },
  }
}
