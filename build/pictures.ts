import { readdir, readFile } from 'node:fs/promises'
import { extname } from 'node:path'
import sharp from 'sharp'
import type { Connect, Plugin } from 'vite'
import { inMainColour } from './mainColour.ts'
import { sameDrawing } from './sameDrawing.ts'

/**
 * Pictures are drawn as SVG and asked for as PNG or GIF: `a.svg` is the picture `a.png`, `a.gif.svg` is `a.gif`.
 * Sounds, films and documents are handed out as they are. A build takes along what is in static/.
 */
export function pictures(): Plugin {
  return {
    name: 'pictures',
    enforce: 'pre',
    /** Drawings that are part of the code: they are shown when there is no network to load a picture. */
    async load(id) {
      if (!id.endsWith('.svg?inline')) return undefined
      const svg = inMainColour(await readFile(id.replace('?inline', ''), 'utf8'))
      return `export default ${JSON.stringify(`data:image/svg+xml,${encodeURIComponent(svg)}`)}`
    },
    configureServer: server => void server.middlewares.use(answer),
    configurePreviewServer: server => void server.middlewares.use(answer),
    async generateBundle() {
      const files = (await readdir('static', { recursive: true })).filter(file => extname(file))
      const drawn = files.map(
        file => `/static/${file.replace(/\.gif\.svg$/, '.gif').replace(/\.svg$/, '.png')}`,
      )
      for (const address of [...drawn, ...Object.keys(sameDrawing)])
        this.emitFile({ type: 'asset', fileName: address.slice(1), source: await load(address) })
    },
  }
}

const types: Record<string, string> = {
  '.png': 'image/png',
  '.gif': 'image/gif',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
  '.m3u8': 'application/vnd.apple.mpegurl',
  '.pdf': 'application/pdf',
}

const answer: Connect.NextHandleFunction = async (request, response, next) => {
  const { pathname: path, searchParams } = new URL(`http://localhost${request.url}`)
  // The real file storage can return a still of a film. Here it is always the same drawing.
  const isStill = searchParams.get('ci-process') === 'snapshot' || searchParams.has('x-oss-process')
  const pathname = isStill ? '/service/media/cover-1.png' : path
  const type = types[extname(pathname)]
  // Requests for an SVG file come from the code that imports it: Vite answers them.
  if (!type || !/^\/(static|service\/media)\//.test(pathname)) return next()
  try {
    const file = await load(pathname)
    response.setHeader('Content-Type', type)
    response.setHeader('Cache-Control', 'no-cache')
    // When somebody jumps to another place in a film, the player asks for the file from there on.
    const [, from, to] = request.headers.range?.match(/^bytes=(\d+)-(\d*)$/) ?? []
    if (!from) return void response.end(file)
    const part = file.subarray(+from, to ? +to + 1 : undefined)
    response.setHeader('Content-Range', `bytes ${from}-${+from + part.length - 1}/${file.length}`)
    response.writeHead(206).end(part)
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') return next(error)
    response.writeHead(404).end()
  }
}

const rendered = new Map<string, Promise<Buffer>>()

/** The file at an address of the app, which is also its place in this project. */
export async function load(address: string): Promise<Buffer> {
  if (!/\.(png|gif)$/.test(address)) return readFile(`.${address}`)
  const [drawing, colour] = sameDrawing[address] ?? [`${address.replace(/\.png$/, '')}.svg`]
  const source = await readFile(`.${drawing}`, 'utf8')
  const coloured = colour ? source.replace(/ color="[^"]*"/, ` color="${colour}"`) : source
  const svg = drawing.startsWith('/static/') ? inMainColour(coloured) : coloured
  const picture = rendered.get(svg) ?? (address.endsWith('.gif') ? animate(svg) : render(svg))
  rendered.set(svg, picture)
  return picture
}

/** Phones show three pixels for each of the drawing's; large pictures do with fewer. */
async function render(svg: string) {
  const { width, height } = await sharp(Buffer.from(svg)).metadata()
  const scale = Math.max(1, Math.min(3, 1200 / Math.max(width, height)))
  return sharp(Buffer.from(svg), { density: 72 * scale })
    .png()
    .toBuffer()
}

/** In a moving picture `{1|2|3}` stands for a value that changes from frame to frame. */
async function animate(svg: string) {
  const changing = /\{(.*?)\}/g
  const count = svg.match(changing)![0].split('|').length
  const frames = Array.from({ length: count }, (_, frame) =>
    render(svg.replace(changing, (_, values: string) => values.split('|')[frame]!)),
  )
  return sharp(await Promise.all(frames), { join: { animated: true } })
    .gif({ delay: 60 })
    .toBuffer()
}
