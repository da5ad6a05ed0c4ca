import { expect, test } from 'vitest'
import type { ImConversation, ImGroupTip } from '@/phone/outside/messaging'
import { lastLine } from './lastLine'

const text = { type: 'TIMTextElem', messageForShow: '明天见' }
const tip = (payload: Partial<ImGroupTip>, more = {}) => ({
  type: 'TIMGroupTipElem',
  payload: { operatorID: '7', userIDList: ['8'], ...payload },
  ...more,
})
const changed = (newGroupProfile: ImGroupTip['newGroupProfile']) => tip({ operationType: 6, newGroupProfile })

const single = { type: 'C2C', userProfile: { userID: '1003' } }
const mentioned = { type: 'GROUP', groupAtInfoList: [{ from: '1003' }] }

test.each<[line: string, lastMessage: object, conversation?: object]>([
  ['明天见', text, single],
  ['对方撤回了一条消息', { ...text, isRevoked: true }, single],
  ['你撤回了一条消息', { ...text, isRevoked: true, fromAccount: '1001' }, single],
  ['1003:明天见', text],
  ['周老师:明天见', { ...text, nick: '周老师' }],
  ['urgent [有人@我]|班主任:明天见', { ...text, nick: '周老师', nameCard: '班主任' }, mentioned],
  ['1003:[文件信息]', { ...text, messageForShow: 'kvpofile$!&课表.pdf$!&/1' }, mentioned],
  ['[图片]', { type: 'TIMImageElem' }, mentioned],
  ['', { type: 'a later type' }, single],
  ['', { ...text, isRevoked: true }],
  ['8加入群聊', tip({ operationType: 1 })],
  ['陈晓加入群聊', tip({ operationType: 1 }, { nick: '陈晓' })],
  ['7退出群聊', tip({ operationType: 3 })],
  ['', tip({ operationType: 4 })],
  [
    'quiet 全体禁言中|urgent 群主发布新公告',
    changed({ muteAllMembers: true, notification: '1', groupName: '2' }),
  ],
  ['urgent 群介绍已更新', changed({ introduction: '1', groupName: '2' })],
  ['urgent 群昵称已修改', changed({ groupName: '2' })],
  ['', changed({ muteAllMembers: false })],
])('a row says %j', (line, lastMessage, conversation) => {
  const parts = lastLine({
    type: 'GROUP',
    groupAtInfoList: [],
    ...conversation,
    lastMessage: { fromAccount: '1003', nick: '', nameCard: '', messageForShow: '', ...lastMessage },
  } as unknown as ImConversation)
  expect(parts.map(({ tone, text }) => (tone ? `${tone} ${text}` : text)).join('|')).toBe(line)
})
