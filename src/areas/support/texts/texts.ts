import type { Query } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import * as requests from './requests'
import type { NoticeText } from './types'

/** A text for `TextPage`. */
interface Text {
  title?: (query: Query) => string
  load(query: Query): Promise<Reply<{ info: Partial<NoticeText> | null }>>
}

export const texts: Record<'notice' | 'agreement', Text> = {
  notice: { load: ({ id }) => requests.notice(id) },
  agreement: {
    title: ({ type }) => (type === '1' ? '用户协议' : '隐私政策'),
    async load({ type }) {
      const reply = await requests.agreement(type)
      if (failed(reply)) return reply
      return { info: reply?.value ? { content: reply.value } : null }
    },
  },
}
