import { expect, test } from 'vitest'
import type { ImContent, ImMessage } from '@/phone/outside/messaging'
import { fileText } from './fileText'
import { chatKinds } from './chatKinds'
import { rowsOf } from './rowsOf'

let sent = 0
const message = (time: number, fields: Partial<ImMessage> = {}) =>
  ({
    ID: String(++sent),
    type: 'TIMTextElem',
    payload: { text: '好' },
    flow: 'in',
    from: '7',
    nick: '',
    nameCard: '',
    time,
    isRevoked: false,
    ...fields,
  }) as ImMessage
const tip = (payload: object, fields: Partial<ImMessage> = {}) =>
  message(0, { type: 'TIMGroupTipElem', payload, ...fields } as Partial<ImMessage>)

const times = (list: ImMessage[], kind = chatKinds.group) => rowsOf(list, kind).map(({ time }) => time)

test('the time is told after three minutes of silence', () => {
  expect(times([message(0)])).toEqual([0])
  expect(times([message(0), message(179), message(359)])).toEqual([undefined, undefined, 359])
  expect(times([message(0), message(180)])).toEqual([0, 180])
  expect(times([message(0), message(9)], chatKinds.single)).toEqual([0, undefined])
  expect(times([message(0), { ...tip({ operationType: 7 }), time: 900 }])).toEqual([0, undefined])
  const unseen = message(500, { isRevoked: true })
  expect(times([message(0), unseen])).toEqual([0, undefined])
  expect(times([message(0), unseen, message(510)])).toEqual([0, 500, undefined])
  expect(times([message(0), unseen, message(900)])).toEqual([0, undefined, 900])
})

test('a message that was taken back leaves a line in a chat of two, and nothing in a group', () => {
  const [before, own, since] = [
    message(1, { isRevoked: true }),
    message(2, { isRevoked: true, flow: 'out' }),
    message(3),
  ]
  const lines = (kind: typeof chatKinds.group) =>
    rowsOf([before, own, since], kind, new Set([since.ID])).map(({ tips, content }) => [
      tips[0]?.text,
      content,
    ])
  const [theirs, ours] = ['对方撤回了一条消息', '你撤回了一条消息']
  expect(lines(chatKinds.single)).toEqual([theirs, ours, theirs].map(line => [line, undefined]))
  expect(lines(chatKinds.group)).toEqual(Array(3).fill([undefined, undefined]))
})

test('what happens in a group is told in the middle', () => {
  const told = (one: ImMessage) => {
    const [{ tips, content }] = rowsOf([one], chatKinds.group) as [ReturnType<typeof rowsOf>[0]]
    expect(content).toBeUndefined()
    return tips.map(({ name = '', text, body = '' }) => name + text + body)
  }
  const [chen, lin] = [
    { userID: '1', nick: '陈晓', nameCard: '班长' },
    { userID: '2', nick: '林小雨', nameCard: '' },
  ]
  const table: [object, string[], Partial<ImMessage>?][] = [
    [{ operationType: 1, memberList: [chen, lin] }, ['陈晓加入群聊', '林小雨加入群聊']],
    [{ operationType: 2, operatorID: '5' }, ['5退出群聊']],
    [{ operationType: 3, userIDList: ['6', '7'] }, ['6退出群聊']],
    [{ operationType: 3, userIDList: ['6'] }, ['陈晓退出群聊'], { nick: '陈晓' }],
    [{ operationType: 4, memberList: [chen] }, ['班长被设置为管理员']],
    [
      { operationType: 10, memberList: [lin] },
      ['林小雨被撤销管理员'],
      { type: 'GroupSystemNoticePayload' } as never,
    ],
    [{ operationType: 6, newGroupProfile: { notification: '周五放假' } }, ['群主发布新公告周五放假']],
    [{ operationType: 6, newGroupProfile: { groupName: '二班' } }, ['群昵称已修改']],
    [{ operationType: 6, newGroupProfile: { muteAllMembers: 0 } }, ['已解除全体禁言']],
    [{ operationType: 7 }, []],
    [{}, [], { type: 'a later type' } as never],
    [{ operationType: 6, newGroupProfile: { groupName: '二班' } }, [], { flow: 'out' }],
  ]
  for (const [payload, lines, fields] of table) expect(told(tip(payload, fields))).toEqual(lines)
})

test('a text of the form of a file is a file', () => {
  const shown = (text: string) =>
    (rowsOf([message(0, { payload: { text } } as never)], chatKinds.group)[0]!.content as ImContent).payload
  expect(shown(fileText('课表.pdf', 'https://a.test/1'))).toEqual({
    fileName: '课表.pdf',
    fileUrl: 'https://a.test/1',
  })
  expect(shown('kvpofile')).toEqual({ fileName: '', fileUrl: '' })
  for (const text of ['kvpofiles$!&a$!&b', '看$!&kvpofile$!&b']) expect(shown(text)).toEqual({ text })
})
