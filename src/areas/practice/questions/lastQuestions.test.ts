import { expect, test } from 'vitest'
import { forgetQuestion, loadQuestions } from './lastQuestions'
import type { LoadedQuestions } from './requests'

test('without a network the same questions come again, and no answers that may have changed since', async () => {
  const lists = [1, 2].map(id => ({ id, done_answer: 'A' })) as LoadedQuestions['lists']
  let reply: LoadedQuestions | undefined = { lists }
  const load = () => Promise.resolve(reply)
  const ask = (query: object, userId = 7) => loadQuestions(load, { chapter_id: '12', ...query }, {}, userId)

  expect(await ask({ curId: '1' })).toEqual(reply)
  forgetQuestion(2) // it was taken out of its book
  reply = undefined
  expect(await ask({ curId: '2' })).toEqual({ lists: [{ id: 1 }] })
  expect([await ask({ chapter_id: '13' }), await ask({}, 8)]).toEqual([undefined, undefined])
})
