import { expect, test } from 'vitest'
import type { ImConversation } from '@/phone/outside/messaging'
import { countText, preview, summarise } from './summary'

const conversation = (
  id: string,
  unreadCount: number,
  fields: Partial<ImConversation> = {},
  lastMessage: Partial<ImConversation['lastMessage']> = {},
) =>
  ({
    conversationID: id,
    type: id.startsWith('GROUP') ? 'GROUP' : 'C2C',
    unreadCount,
    messageRemindType: 'AcceptAndNotify',
    lastMessage: { type: 'TIMTextElem', isRevoked: false, messageForShow: '', ...lastMessage },
    ...fields,
  }) as ImConversation

test('unread messages add up by kind; the first conversation that has some is shown, and neither muted groups nor live rooms count', () => {
  const { single, groups } = summarise([
    conversation('C2C1', 0),
    conversation('GROUP1', 5, { messageRemindType: 'AcceptNotNotify' }),
    conversation('C2C2', 100),
    conversation('GROUP2', 7, { messageRemindType: 'Discard' }),
    conversation('C2C3', 50),
    conversation('GROUPlive7', 9),
    conversation('GROUP3', 2),
  ])
  expect([single.unread, single.shown?.conversationID]).toEqual([150, 'C2C2'])
  expect([groups.unread, groups.shown?.conversationID]).toEqual([2, 'GROUP3'])
  expect([countText(single.unread), countText(99)]).toEqual(['99+', '99'])
  expect(summarise([conversation('C2C1', 0)]).single.shown).toBeUndefined()
})

test.each([
  ['明天见', 'C2C1', { messageForShow: '明天见' }],
  ['', 'C2C1', { messageForShow: '撤回的话', isRevoked: true }],
  ['[文件信息]', 'C2C1', { messageForShow: 'kvpofile$!&课表.pdf$!&https://a.test/1.pdf' }],
  ['[语音]', 'C2C1', { type: 'TIMSoundElem', messageForShow: '语音' }],
  ['', 'GROUP1', { type: 'TIMGroupTipElem', messageForShow: '进群' }],
  ['问题是:取什么卧位？', 'C2C185650', { messageForShow: '新回答~|~问题:取什么卧位？:今天' }],
  ['还没有回答', 'C2C185650', { messageForShow: '还没有回答' }],
  ['a~|~b:c', 'C2C1', { messageForShow: 'a~|~b:c' }],
] as const)('a last message reads %j in %s', (text, id, lastMessage) => {
  expect(preview(conversation(id, 1, {}, lastMessage))).toBe(text)
})
