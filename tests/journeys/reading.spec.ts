import { expect, test } from '../phone'

test('an article leads to others and to what it advertises, and is shared as it was opened', async ({
  phone,
  page,
}) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await phone.start({ as: 'student' })
  const article = phone.screen('pages2/informationDetail/informationDetail')
  await phone.do('openPage', 'pages2/informationDetail/informationDetail?page=2&cate_id=0&curId=1')
  await article.getByText('考试当天带什么').tap()
  await expect(article.getByText('考场空调温度偏低')).toBeVisible()
  expect(await phone.query()).toEqual({ cate_id: '0', curId: '16' })
  await phone.goBack()
  await expect(article).toHaveCount(1) // the other one slides away

  await article.getByRole('button', { name: '分享' }).tap()
  await article.getByText('微信', { exact: true }).tap()
  await phone.confirm()
  await phone.says('链接已复制，去粘贴给好友吧')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(
    /\/#\/pages\/informationDetail\/informationDetail\?page=2&cate_id=0&curId=1&appshare=1$/,
  )

  const counted = page.waitForRequest(/advert_view\?type=5&id=1$/)
  await article.getByRole('button', { name: '广告' }).tap()
  await counted
  await expect(phone.screen('pages3/couponList/couponList')).toBeVisible()
  expect(await phone.query()).toEqual({ from: 'news', fromAdType: '6', adId: '1' })
})

test('somebody whose session is over reads the notices as a guest', async ({ phone }) => {
  await phone.start({ as: 'student' })
  // What the home tab still asks for would end the session by itself.
  await expect(phone.screen('pages/tabbar/index')).toContainText('基础护理知识和技能')
  await phone.order({ path: 'index/notice/get_list', reply: { code: 202, msg: '请先登录' } })
  await phone.do('openPage', 'pages2/notice/notice')
  const notices = phone.screen('pages2/notice/notice')
  await notices.getByText('11.欢迎使用Quillon教育').tap()
  await expect(phone.screen('pages2/noticeDetail/noticeDetail')).toContainText('发布者：Quillon教育')
  await phone.goBack()
  await expect(notices).toBeVisible()
})
