import { expect, test } from '../phone'

test.use({ viewport: { width: 1280, height: 960 } })

test('a phone turned on the home tab comes back upright, and stays turned for as long as a page allows it', async ({
  phone,
  page,
}) => {
  await phone.order({ path: 'index/advertisement/index', reply: { data: { list: [], time: 0 } } })
  await page.goto('/phone.html')
  const app = page.frameLocator('iframe')
  const top = (route: string) => app.locator(`.page[data-route="${route}"][data-top]`)
  const width = () => page.locator('iframe').evaluate(frame => frame.clientWidth)
  const open = async (route: string) => {
    await page.getByLabel('Launch link').fill(`quillon://${route}`)
    await page.getByRole('button', { name: 'Open' }).click()
    await expect(top(route)).toBeVisible()
  }
  await expect(top('pages/tabbar/index')).toBeVisible()
  await expect(app.locator('html')).toHaveAttribute('style', /--status-bar-height: 47px/)

  await page.getByRole('button', { name: 'Turn' }).click()
  await expect.poll(width).toBe(390)
  await expect(top('pages/tabbar/index')).toBeVisible()

  await open('pages1/topic_list/practice')
  await page.getByRole('button', { name: 'Turn' }).click()
  await page.waitForTimeout(700) // a lock page would have come and gone
  expect(await width()).toBe(844)
  await app.getByLabel('返回').last().click()
  await expect(top('pages/tabbar/index')).toBeVisible()
  await expect.poll(width).toBe(390)
})
