import type { Locator } from '@playwright/test'
import { expect, test, type Phone } from '../phone'

async function fillIdentity(phone: Phone, page: Locator, id_card: string): Promise<void> {
  await page.getByPlaceholder(/请输入(真实)?姓名/).fill('周明慧')
  await page.getByPlaceholder('请输入身份证号码').fill(id_card)
  await page.getByPlaceholder('请输入手机号码').fill('13800000003')
  await page.getByText('发送验证码').tap()
  await phone.says('验证码已发送！')
  await page.getByPlaceholder('请输入验证码').fill('123456')
}

test('a teacher registers, is refused, applies again and searches the contracts', async ({ phone }) => {
  await phone.start({ as: 'teacher' })
  await phone.do('openPage', 'pages2/contract/login')
  const entry = phone.screen('pages2/contract/login')
  await entry.getByText('老师').tap()
  const registration = phone.screen('pages2/contract/staff')
  const prove = async () => {
    await registration.getByPlaceholder('请输入认证密码').fill('123456')
    await registration.getByText('确定').tap()
  }
  await prove()
  await fillIdentity(phone, registration, '110101198801011230')

  // It arrives, nothing tells so, and its code counts only once.
  await phone.page.route('**/contract/staff', async route => {
    if (route.request().method() === 'POST') await route.fetch()
    await route.abort()
  })
  const send = registration.getByText('提交审核')
  await send.tap()
  await phone.says('网络不稳定，请重试')
  await phone.page.unroute('**/contract/staff')
  await send.tap()
  await expect(registration.getByText('提示：身份证号与姓名不符')).toBeVisible()

  await phone.goBack()
  await entry.getByText('老师').tap()
  await registration.getByText('重新申请').tap()
  await prove()
  await expect(registration.getByPlaceholder('请输入姓名')).toHaveValue('周明慧')
  await fillIdentity(phone, registration, '110101198801011231')
  await send.tap()
  await expect(registration.getByText('提交成功!')).toBeVisible()
  await expect(registration.getByText('审核中')).toBeVisible()
  await phone.goBack()
  await entry.getByText('老师').tap()

  const contracts = phone.screen('pages2/contract/staff_list')
  await contracts.getByRole('tab', { name: '已生效' }).tap()
  await expect(contracts.locator('.contract-card')).toHaveCount(2)
  await contracts.getByRole('button', { name: '搜索' }).tap()

  const search = phone.screen('pages2/contract/contract_serch_staff')
  const cards = search.locator('.contract-card')
  await expect(cards).toHaveCount(10)
  await search.getByPlaceholder('搜索协议').fill('林') // not searched for yet
  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(11)
  await search.getByText('搜索', { exact: true }).tap()
  await expect(cards).toHaveCount(2)
  await expect(search.locator('mark')).toHaveText(['林', '林'])
})

test('a student registers, and their contracts open once', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages2/contract/login')
  await phone.screen('pages2/contract/login').getByText('学员').tap()
  const registration = phone.screen('pages2/contract/student')
  const dialog = phone.page.getByRole('dialog')
  const send = registration.getByText('提交审核')
  await fillIdentity(phone, registration, '1101')
  await send.tap()
  await expect(dialog).toContainText('身份证号码应为18位')
  await phone.goBack()

  await registration.getByPlaceholder('请输入身份证号码').fill('110101199801011231')
  // Approved at once: the list opens under the dialog.
  const path = 'contract/mobile/contract/student'
  await phone.order({ path }) // the application itself
  await phone.order({ path, reply: { data: { info: { username: '周明慧', status: 2 } } } })
  await send.tap()
  await expect(dialog).toContainText('接收成功')
  const contracts = phone.screen('pages2/contract/student_list')
  await expect(contracts.getByText('经办人：周老师').first()).toBeVisible()
  await dialog.getByText('确定').tap()
  await expect(dialog).toBeHidden()
  await phone.goBack()
  await expect(phone.screen('pages2/contract/login')).toBeVisible()
})
