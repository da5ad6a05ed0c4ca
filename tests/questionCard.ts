import { choice, expect, type Phone } from './phone'

// How people work with a question card, and with the questions that it opens.

/** The sample chapter with one of every kind of question. */
export const nursingProcess = 10111

/** Opens the chapter's card, or that of a book's part in it. */
export async function openCard(
  phone: Phone,
  name = 'questionCard',
  query = '&title=护理程序',
): Promise<void> {
  await phone.do('openPage', `pages3/questionCard/${name}?id=${nursingProcess}${query}`)
  await expect(phone.screen(`pages3/questionCard/${name}`).getByText(/^共计/)).toBeVisible()
}

/** Opens the chapter's card for an exam. */
export async function openExam(phone: Phone): Promise<void> {
  await openCard(phone)
  await filter(phone, '模式', '考试').click()
}

/** Opens the chapter's questions without its card. */
export const openQuestions = (phone: Phone) =>
  phone.do('openPage', `pages3/examDetail/examDetail?chapter_id=${nursingProcess}`)

/** A link opens the card in place of the page on top, whatever is under way there. */
export const leaveForCard = (phone: Phone) =>
  phone.open(`pages3/questionCard/questionCard?id=${nursingProcess}&title=护理程序`)

export const filter = (phone: Phone, name: string, choice: string) =>
  phone.page.getByRole('radiogroup', { name }).getByRole('radio', { name: choice, exact: true })

/** A question's box on the card, whatever has become of its answer. */
export const box = (phone: Phone, name: string) =>
  phone.page.getByRole('button', { name: new RegExp(`^${name}( |$)`) })

export const option = (phone: Phone, letter: string) => choice(phone.page, new RegExp(`^${letter}\\b`))

export const tap = (phone: Phone, button: string) => phone.page.getByRole('button', { name: button }).click()

/** Opens a question by its box on the card, and confirms an answer to it. */
export async function answer(phone: Phone, question: string, letter: string): Promise<void> {
  await box(phone, question).click()
  await option(phone, letter).click()
  await tap(phone, '提交答案')
}

export const confirm = (phone: Phone, name = '确认') =>
  phone.page.getByRole('dialog').getByRole('button', { name }).click()

export async function handIn(phone: Phone): Promise<void> {
  await tap(phone, '交卷')
  await confirm(phone)
}

/** Moves a finger over the screen, as `touchStart`, `touchMove` and `touchEnd` say. */
export async function finger({ page }: Phone) {
  const session = await page.context().newCDPSession(page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number, y = 400) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y }] })
}
