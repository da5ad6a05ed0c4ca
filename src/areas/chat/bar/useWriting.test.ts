import { beforeEach, expect, test } from 'vitest'
import { session } from '@/store/session'
import { all, useWriting } from './useWriting'

const li = { id: '7', name: '李梅' }
const twin = { id: '8', name: '李梅' }
const anna = { id: '9', name: 'Anna Li' }

let chats = 0
beforeEach(() => {
  session.start({ id: 1 })
  chats++
})
const writing = () => useWriting(`GROUP${chats}`)
const sent = () => writing().take().payload

test('a member chosen for an "@" is mentioned as long as the name stands there by itself', () => {
  const { write, mention } = writing()
  write('请@看题')
  mention([li, all], 2)
  expect(sent()).toEqual({ text: '请@李梅 @全体成员 看题', atUserList: ['7', all.id] })
  expect(sent()).toEqual({ text: '' })

  mention([li])
  mention([li])
  expect(sent().atUserList).toEqual(['7'])

  mention([li])
  write('@李梅，你好')
  expect(sent()).toEqual({ text: '@李梅，你好' })

  mention([anna])
  expect(sent()).toEqual({ text: '@Anna Li ' })

  mention([twin])
  write('@李')
  write('@李梅 ')
  expect(sent(), 'the name was typed once more').toEqual({ text: '@李梅 ' })
})

test('what is written waits in its chat, for its person, with whom it means', () => {
  const { mention } = writing()
  mention([twin])
  const elsewhere = useWriting(`C2C${chats}`)
  expect(elsewhere.text.value).toBe('')
  session.start({ id: 2 })
  expect(writing().text.value).toBe('')
  session.start({ id: 1 })
  expect(writing().text.value).toBe('@李梅 ')
  expect(sent().atUserList).toEqual(['8'])
})
