import { expect, test } from 'vitest'
import { asksSomething, cancelQuestion, dropQuestions, modal, overlays } from '.'

test('the back key answers no, confirms a message, and leaves what has to be done', async () => {
  const asked = [modal({ title: '退出登录？' }), modal({ title: '绑定成功', showCancel: false })]
  cancelQuestion()
  cancelQuestion()
  expect(await Promise.all(asked)).toEqual([false, true])

  void modal({ title: '新的版本已发布', showCancel: false, stays: true })
  cancelQuestion()
  expect(asksSomething()).toBe(true)

  const left = modal({ title: '退出登录？' })
  dropQuestions()
  expect(await left).toBe(false)
  expect(overlays.modals).toHaveLength(1)
})
