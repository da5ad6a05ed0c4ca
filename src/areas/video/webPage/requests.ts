import { send } from '@/phone/network'
import { toast } from '@/phone/overlays'
import { readReply } from '@/request/readReply'
import { settings, trustedUrl } from '@/utils/settings'
import { qualitiesOf } from '../qualities'
import type { AskComments, BulletComment, Definition, Quality } from '../types'

interface Envelope<T> {
  code: number | string
  msg: string
  data: T | null
}

/** Where the service is: a list names it, and is asked by every page anew. */
async function findOrigin(): Promise<string> {
  const reply = await send({ url: settings.baseListUrl })
  const [first] = JSON.parse(await reply.text()) as unknown[]
  // That address will be sent the person's token.
  if (typeof first !== 'string' || !trustedUrl(first)) throw new Error('no origin')
  return first
}

/**
 * What the web player page asks the service for. It doesn't share the app's requests, which know the person who is
 * signed in: this page knows of them only the token that it is given.
 */
export function serviceFor(token: Promise<string>, isTest: boolean) {
  let origin: Promise<string> | undefined
  const knownOrigin = () =>
    (origin ??= findOrigin().catch((error: unknown) => {
      origin = undefined // the next request asks again
      throw error
    }))
  if (!isTest) knownOrigin().catch(() => {})

  async function ask<T>(path: string, fields: Record<string, string>, headers = {}) {
    try {
      const [Authorization, base] = await Promise.all([token, isTest ? settings.apiOrigin : knownOrigin()])
      const url = `${base}/index/${path}?${new URLSearchParams(fields)}`
      const reply = await send({ url, headers: { systemType: 'app', Authorization, ...headers } })
      return readReply(await reply.text()) as Partial<Envelope<T>>
    } catch {
      return undefined
    }
  }

  return {
    /** The qualities of a film, or why the service refuses them. */
    async qualities(id: string): Promise<Quality[] | string | undefined> {
      const reply = await ask<{ lists?: Definition[] }>('course/video_play', { id })
      const qualities = qualitiesOf(reply?.data?.lists ?? [])
      if (qualities.length) return qualities
      return Number(reply?.code) === 0 ? reply?.msg : undefined
    },

    comments: (async (lesson, from, to) => {
      const fields = { start_time: String(from), end_time: String(to), chapter_id: String(lesson) }
      const headers = { 'Cache-Control': 'no-cache', 'content-type': 'application/json' }
      const reply = await ask<{ list?: BulletComment[] }>('bulletChat/index', fields, headers)
      if (reply && Number(reply.code) === 1) return reply.data?.list ?? []
      if (reply?.msg) toast(reply.msg)
      return undefined
    }) satisfies AskComments,
  }
}
