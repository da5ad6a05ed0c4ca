import { expect, test } from 'vitest'
import { draft } from './drafts'
import { withAnswers, type CachedAnswer } from './keptAnswers'

test('an answer that an earlier version of the app has kept is replaced by a newer one, though its id is text', () => {
  localStorage.setItem('drafts7', JSON.stringify({ 'daily set': [{ answer: 'A', exam_id: '12' }] }))
  const kept = draft<readonly CachedAnswer[]>('daily set', 7, [])
  kept.value = withAnswers(kept.value, [{ answer: 'B', exam_id: 12 }])
  expect(kept.value).toEqual([{ answer: 'B', exam_id: 12 }])
})
