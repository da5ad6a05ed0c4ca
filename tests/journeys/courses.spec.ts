import { expect, test } from '../phone'

const detail = 'pages3/courseScheduleDetail/courseScheduleDetail'

test('a course is looked at, put together in one of its variants, and taken to the checkout', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  await phone.open(`${detail}?course_id=11002&sce=spring`)
  const course = phone.screen(detail)
  await expect(course.getByRole('radio', { name: '精讲课' })).toBeChecked()
  await course.getByRole('radio', { name: '章节题库' }).tap()
  const bar = course.locator('.bar')
  await expect(bar).toContainText('共1件商品现价：¥98原价：¥147已省¥49.00')

  // What is ticked belongs to the variant that it was ticked for.
  await course.getByRole('checkbox', { name: '章节题库' }).tap()
  await expect(bar).toContainText('共2件商品现价：¥196.00')
  const answer = await phone.hold('third/course/binding')
  await course.getByRole('radio', { name: '精讲课' }).tap()
  await expect(bar).toContainText('共1件商品现价：¥299')
  await course.getByRole('radio', { name: '速记手册' }).tap()
  await answer()
  await expect(course.getByRole('checkbox')).toHaveCount(0)
  await expect(bar).toContainText('共1件商品现价：¥39.9')
  await course.getByRole('radio', { name: '章节题库' }).tap()
  await course.getByRole('checkbox').last().tap()

  await course.getByRole('button', { name: '购买' }).tap()
  const sheet = course.locator('.variant-sheet')
  await expect(sheet).toContainText('共2件 合计 ￥397.00')
  await sheet.getByRole('button', { name: '立即购买' }).tap()
  await expect(phone.screen('pages3/classPayment/classPayment')).toBeVisible()
  expect(await phone.query()).toEqual({ type: '1', id: '11001', sce: 'spring', purchase_ids: '11010' })

  await phone.buyElsewhere('student', 11001)
  await phone.goBack()
  await expect(bar).toContainText('加交流群 领取福利')
  await expect(bar.getByRole('radio', { name: '章节题库' })).toBeChecked()
  await expect(course.getByRole('checkbox')).toHaveCount(0)
})

test('a locked chapter opens with a code, and the chapter that was unfolded stays so', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open(`${detail}?course_id=11005&type=1`)
  const course = phone.screen(detail)
  await course.getByText('相关专业知识分章练习').tap()
  await course.getByText('循环与呼吸').tap()
  await course.locator('li', { hasText: '激活码解锁' }).getByRole('button').tap()
  await course.getByRole('textbox').fill('QUILLON2025')
  await course.getByRole('button', { name: '确定' }).tap()
  await expect(course.getByAltText('未解锁')).toHaveCount(0)
  await expect(course.getByRole('button', { name: '购买' })).toHaveCount(0)

  await course.getByRole('tab', { name: '课程介绍' }).tap()
  await course.getByRole('tab', { name: '题库信息' }).tap()
  await course.getByText('循环与呼吸').tap()
  await expect(phone.screen('pages3/questionCard/questionCard')).toBeVisible()
  await phone.goBack()
  await expect(course.getByAltText('继续')).toBeVisible()
})

test('an e-book is read on trial, recited, and goes on where it was left once it is owned', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  await phone.open('pages1/books/books?id=11003')
  const book = phone.screen('pages1/books/books')
  await book.getByText('第二章 内科护理').tap()
  await expect(phone.page.getByText('你当前未购买本文档，无法阅读')).toBeVisible()
  await phone.goBack()
  await book.getByText('考前必背100条').tap()

  const text = phone.screen('pages1/books/rich_detail')
  const keyWord = text.getByText('60～100次/分')
  const recite = text.getByRole('radio', { name: '背诵模式' })
  await recite.tap()
  await recite.tap()
  await expect(keyWord).toHaveCSS('background-color', 'rgb(242, 84, 91)')
  await text.getByRole('radio', { name: '速记模式' }).tap()
  await expect(keyWord).toHaveCSS('background-color', 'rgba(0, 0, 0, 0)')

  await phone.open('pages1/books/books?id=11019')
  await book.getByText('第一章 基础护理').tap()
  const folder = phone.screen('pages1/books/books_section')
  await folder.getByText('静脉输液与输血').tap()
  await expect(text).toBeVisible()
  await phone.goBack()
  await expect(folder.locator('.card', { hasText: '静脉输液与输血' })).toContainText('上次学习')
  await phone.goBack()
  await expect(book.locator('.card', { hasText: '第一章' })).toContainText('上次学习')
})

test('a chapter that is a PDF is read in the app, also after it could not be loaded', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.page.route('**/handout.pdf', route => route.abort(), { times: 1 })
  await phone.open('pages1/books/books_detail?sid=1101911')
  const reader = phone.page.frameLocator('iframe')
  await reader.getByRole('button', { name: '重新加载' }).tap()
  await expect(reader.getByText('1 / 4')).toBeVisible()
  const sheet = reader.locator('canvas').first()
  await expect(sheet).toBeVisible()
  const width = async () => (await sheet.boundingBox())?.width
  const before = (await width())!
  await reader.getByRole('button', { name: '放大' }).tap()
  await expect.poll(width).toBeCloseTo(before * 1.5, 0)
})

test('a search keeps its words, and a late reply does not show under another one', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages2/searchCourse/searchCourse')
  const search = phone.screen('pages2/searchCourse/searchCourse')
  const field = search.getByRole('searchbox')
  await field.fill('  ')
  await search.getByRole('button', { name: '搜索' }).tap()
  await phone.says('请输入关键词再搜索')

  const answer = await phone.hold('index/course/index')
  await field.fill('冲刺')
  await search.getByRole('button', { name: '搜索' }).tap()
  await field.fill('真题')
  await search.getByRole('button', { name: '搜索' }).tap()
  await expect(search.locator('.goods-row')).toHaveCount(3)
  await answer()
  await expect(search.locator('.goods-row').first()).toContainText('真题')

  await field.focus()
  await search.getByRole('button', { name: '冲刺' }).tap()
  await expect(search.locator('.goods-row').first()).toContainText('冲刺')
  expect(await phone.stored('searchRrcord')).toEqual(['冲刺', '真题'])
})

test('a course that no search found among the own ones is there once it is claimed', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages2/mySearch/mySearch')
  const search = phone.screen('pages2/mySearch/mySearch')
  await search.getByRole('searchbox').fill('相关专业知识直播课')
  await search.getByRole('button', { name: '搜索' }).tap()
  await search.getByRole('tab', { name: '课程' }).tap()
  await expect(search.getByText('这里空空如也～')).toBeVisible()

  await phone.do('openPage', 'pages1/getCourse/getCourse')
  await phone.screen('pages1/getCourse/getCourse').getByRole('button', { name: '立即领取' }).first().tap()
  await phone.says('课程领取成功')
  await phone.goBack()
  await expect(search.locator('.held-course')).toContainText('相关专业知识直播课')
})

test('courses from another shop are claimed one by one, by the number of the order', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages1/getCourse/getCourse')
  const claims = phone.screen('pages1/getCourse/getCourse')
  const answer = await phone.hold('index/scene/receive')
  const free = claims.getByRole('button', { name: '立即领取' })
  await free.first().tap()
  await free.last().tap()
  await answer()
  await expect(claims.getByText('已领取')).toHaveCount(1)
  await expect(free).toHaveCount(2)

  await claims.getByText('相关专业知识直播课').tap()
  await expect(phone.screen('pages1/video_list/video_list')).toBeVisible()
  await phone.goBack()

  await claims.getByRole('button', { name: '更换手机' }).tap()
  await claims.getByPlaceholder('请输入手机号').fill('12345')
  await claims.getByRole('button', { name: '确定' }).tap()
  await phone.says('请输入正确手机号')
  await claims.getByPlaceholder('请输入手机号').fill('13900000000')
  await claims.getByRole('button', { name: '确定' }).tap()
  await expect(claims.getByText('暂无可领取的课程')).toBeVisible()
})
