import { expect, test, type Phone } from '../phone'

const open = (phone: Phone) =>
  phone.do('openPage', 'pages1/groupChat/groupChat?id=GROUP8001&toid=8001&name=冲刺班')

test('a teacher writes to some of a class; what is not sent yet waits, also when the app is killed', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'teacher' })
  await open(phone)
  const box = page.getByLabel('消息')
  await box.click()
  await page.keyboard.type('请@')
  await page.getByRole('button', { name: '多选' }).click()
  await page.getByRole('checkbox', { name: '林小雨' }).click()
  await page.getByRole('checkbox', { name: '陈晓' }).click()
  await page.getByRole('button', { name: '完成' }).click()
  await page.keyboard.type('看第三页')
  await expect(box).toHaveValue('请@陈晓 @林小雨 看第三页')

  await phone.restart()
  await open(phone)
  await expect(box).toHaveValue('请@陈晓 @林小雨 看第三页')
  const sending = page.waitForRequest('**/messaging/sendMessage')
  await box.press('Enter')
  expect((await sending).postDataJSON()).toMatchObject({ payload: { atUserList: ['2001', '1001'] } })
  await expect(box).toHaveValue('')
})

test('a voice goes out when the finger lifts; a file that was refused waits for a tap, also when the app is killed', async ({
  phone,
  page,
}) => {
  // Not every browser without a window has a microphone.
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => new AudioContext().createMediaStreamDestination().stream
  })
  await phone.start({ as: 'student' })
  await open(phone)
  await page.getByRole('button', { name: '语音' }).click()
  const { x, y } = (await page.getByText('按住说话').boundingBox())!
  const finger = await page.context().newCDPSession(page)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + 9, y: y + 9 }] })
  await expect(page.getByText('正在录音')).toBeVisible()
  await page.evaluate(() => new Promise(done => setTimeout(done, 1100))) // somebody speaks
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await expect(page.locator('.out .bubble', { hasText: /\d″/ })).toBeVisible()

  await page.getByRole('button', { name: '更多' }).click()
  await phone.order({ path: 'im/index/upload', times: 2, reply: { code: 0, msg: '文件过大' } })
  await phone.choosePictures(1, () => page.getByRole('button', { name: '文件' }).click())
  await phone.says('文件过大')
  await page.getByLabel('重新发送').click() // the panel is still open
  await phone.says('文件过大')

  await phone.restart()
  await open(phone)
  const sending = page.waitForRequest('**/messaging/sendMessage')
  await page.getByLabel('重新发送').click()
  expect((await sending).postDataJSON()).toMatchObject({ type: 'TIMTextElem' })
  await expect(page.getByLabel('重新发送')).toBeHidden()
  await expect(page.locator('.out .bubble', { hasText: 'dot.png' })).toHaveCount(1)
})
