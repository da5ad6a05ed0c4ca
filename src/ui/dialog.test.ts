import { expect, test, vi } from 'vitest'
import { events } from '@/phone/events'
import * as pages from '@/phone/pages'
import { dialog } from './dialog'

vi.spyOn(pages, 'navigateTo').mockReturnValue(true)

test('a dialog that was closed without an answer is not answered by the next one', () => {
  const run = vi.fn<(what: string) => void>()
  dialog.confirm(
    '支付失败',
    '余额不足',
    () => run('recharge'),
    () => run('leave'),
  )
  events.emit('mexa_common_dialog', 'mask')
  events.emit('mexa_common_dialog', 'confirm')
  dialog.confirm('支付失败', '余额不足', () => run('recharge')) // and then the phone's back key
  dialog.alert('', '没有错题', () => run('back'))
  events.emit('mexa_common_dialog', 'confirm')
  expect(run.mock.calls).toEqual([['back']])
})
