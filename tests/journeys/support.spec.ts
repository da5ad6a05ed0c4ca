import { expect, test } from '../phone'

test('a complaint that has arrived without a reply is not filed twice', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages2/complaint/complaint')
  const reports = phone.screen('pages2/complaint/complaint')
  const text = reports.getByPlaceholder('请填写问题描述以使是我们提供更好的服务')
  const send = reports.getByRole('button', { name: '提交' })

  await text.fill(' 上课时间改了没有通知 ')
  await reports.getByPlaceholder('请输入联系电话').fill('13800000001')
  await send.click()
  await expect(phone.toast).toHaveText('请选择投诉类型')
  await reports.getByText('投诉类型').click()
  await reports.getByText('班主任服务').click()
  await phone.choosePictures(2, () => reports.getByLabel('添加图片').click())
  await expect(reports.getByText('2/4')).toBeVisible()

  await phone.order({ path: 'index/complain/sub_complain', delay: 500 })
  const sent = page.waitForRequest(/sub_complain/)
  await send.dblclick()
  expect((await sent).postDataJSON()).toEqual({
    type: 2,
    content: '上课时间改了没有通知',
    mobile: '13800000001',
    images: expect.stringMatching(/^\/files\/.+,\/files\/.+$/),
  })
  await phone.do('cutNetwork', true)
  await expect(phone.toast).toHaveText('网络不稳定，请重试')
  await expect(text).toHaveValue('上课时间改了没有通知')

  await phone.do('cutNetwork', false)
  await expect(async () => {
    await send.click() // for three seconds after a submission, taps are dropped
    await expect(reports.getByText('提交时间')).toHaveCount(2, { timeout: 300 })
  }).toPass()
  await reports.getByText('上课时间改了没有通知').click()
  const detail = phone.screen('pages2/complaint/detail')
  await detail.getByAltText('图片').last().click()
  await expect(detail.getByText('2 / 2')).toBeVisible()
  await page.goBack()
  await expect(detail.getByText('2 / 2')).toBeHidden()
  await page.goBack()
  await reports.getByRole('tab', { name: '投诉/建议' }).click()
  await expect(text).toHaveValue('')
})

test('feedback is answered, and can be supplemented once', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages2/complaint/complaint?typeText=建议反馈')
  const reports = phone.screen('pages2/complaint/complaint')
  await reports.getByRole('tab', { name: '历史信息' }).click()
  await reports.getByRole('button', { name: '反馈' }).click()
  await reports.getByText('新回复').click()
  const thread = phone.screen('pages2/complaint/detail1')
  await expect(thread.getByText('官方客服')).toBeVisible()

  await thread.getByText('补充问题').click()
  const text = thread.getByPlaceholder('请填写问题描述以使是我们提供更好的服务')
  await text.fill('还有答题卡')
  await phone.order({ path: 'index/feedback/sub_supplement', fail: 'drop' })
  const send = thread.getByRole('button', { name: '提交' })
  await send.click()
  await expect(phone.toast).toHaveText('网络不稳定，请重试')
  await send.click()
  await expect(thread.getByText('反馈提交成功')).toBeVisible()
  await page.goBack()
  await expect(thread.getByText('还有答题卡')).toBeVisible()
  await expect(thread.getByText('补充问题')).toBeHidden()

  await page.goBack()
  await expect(reports.getByText('提交时间')).toHaveCount(20)
  await expect(reports.getByText('新回复')).toBeHidden()
  await expect(reports.getByLabel('未读')).toHaveCount(0)
})
