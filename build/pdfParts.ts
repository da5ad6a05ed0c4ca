import { readdir, readFile } from 'node:fs/promises'
import type { Plugin } from 'vite'

const source = 'node_modules/pdfjs-dist'

/** What some documents need beside the code that reads them is found under /pdf/: characters, fonts, picture formats. */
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
