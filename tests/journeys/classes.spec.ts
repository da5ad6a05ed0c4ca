import { expect, test } from '../phone'

const square = 'pages2/liveList/liveList'

test('a live class is booked from its teacher, and every card that tells of it knows', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages3/mySearch/mySearch')
  const search = phone.screen('pages3/mySearch/mySearch')
  await search.getByRole('searchbox').fill('全程通关班')
  await search.getByRole('button', { name: '搜索' }).tap()
  await search.getByText('展开').first().tap()
  const inClass = search.locator('.class-courses').getByRole('button', { name: /预约/ })
  await expect(inClass).toHaveText('可预约')

  await search.getByRole('button', { name: '周老师' }).tap()
  const teacher = phone.screen('pages3/teacherDetail/teacherDetail')
  await teacher.getByRole('button', { name: '可预约' }).first().tap()
  await phone.screen(square).getByRole('button', { name: '立即预约' }).first().tap()
  await phone.says('预约成功')
  await phone.goBack()
  await expect(teacher.getByRole('button', { name: '可预约' })).toHaveCount(0)
  await phone.goBack()
  await expect(inClass).toHaveText('已预约')
})

test('the files of a class open by their kind', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  const url = 'https://files.test/a b.pdf?part=1&of=2#中'
  const list = [
    { filename: '讲义', imagetype: 'pdf', url },
    { filename: '练习.PDF', imagetype: 'PDF', url },
    { filename: '导图', imagetype: 'png', url },
    { filename: '答案', imagetype: 'doc', url: 'javascript:1' },
  ]
  await phone.order({ path: 'index/study/class_files', reply: { data: { list } } })
  await page.route('https://files.test/**', route => route.fulfill({ body: '讲义' }))
  await phone.open('pages2/user_exam_courses/user_exam_courses?id=1')
  const ownClass = phone.screen('pages2/user_exam_courses/user_exam_courses')
  await ownClass.getByRole('tab', { name: '福利资料' }).tap()

  await ownClass.getByText('讲义').tap()
  await expect(phone.screen('pages1/web_view/web_view')).toBeVisible()
  const { urls } = (await phone.query()) as { urls: string }
  expect(urls.split('?file=')[1]).toBe(encodeURIComponent(url))
  await phone.goBack()

  const download = page.waitForEvent('download')
  await ownClass.getByText('练习.PDF').tap()
  expect((await download).suggestedFilename()).toBe('练习.PDF')

  await ownClass.getByText('导图').tap()
  const picture = ownClass.locator('.van-image-preview')
  await expect(picture).toBeVisible()
  await phone.goBack()
  await expect(picture).toBeHidden()
  await ownClass.getByText('答案').tap()
  await phone.says('文件地址无效')
})
