import { Hono } from 'hono'
import { perWorld, post, Refuse, worldOf, type Call, type World } from '../../core'
import { userOf } from '../account/accounts'

const files = perWorld<Map<string, File>>(() => new Map())

/** Keeps an uploaded file for as long as the service runs, and tells where it can be seen. */
export function keepFile(world: World, file: File): { url: string; fullurl: string } {
  const id = `${files(world).size + 1}${/\.\w+$/.exec(file.name)?.[0] ?? ''}`
  files(world).set(id, file)
  return { url: `/files/${id}`, fullurl: `/service/files/${id}` }
}

/** The addresses of the pictures in a form. The form names them by the paths that their uploads have returned. */
export const sentPictures = (call: Call) =>
  call
    .text('images')
    .split(',')
    .filter(path => path.startsWith('/files/'))
    .map(path => `/service${path}`)

function upload(call: Call) {
  userOf(call)
  if (!call.file) throw new Refuse('请选择文件')
  return keepFile(call.world, call.file)
}
post('index', 'base/upload', upload)
post('im', 'index/upload', call => call.required('folder') && upload(call))

export const routes = new Hono().get('/files/:id', context => {
  const file = files(worldOf(context)).get(context.req.param('id'))
  if (!file) return context.notFound()
  // A page that somebody has uploaded can be shown, but its scripts don't run.
  const headers = { 'Content-Type': file.type, 'Content-Security-Policy': 'sandbox' }
  return new Response(file.stream(), { headers })
})
