/*
 * Serves the page of mock exam papers and sells the papers on it. Rendering places an order for
 * each paper that still has to be paid for and puts its prepay on the button. A click passes that
 * to the parent window, which takes the payment and sends back a message with the outcome and the
 * paper's id, upon which the script changes the button. The service notes the sale on its own side
 * through give, so that later renderings know of it.
 */
import { Hono } from 'hono'
import { html, raw } from 'hono/html'
import { hundredths } from '@/utils/money'
import { perWorld, worldOf } from '../../core'
import { place } from '../shop/orders'
import { prepay } from '../shop/payment'
import { sells } from '../shop/sold'

/**
 * Prices are strings in yuan, shown on the buttons as they stand and converted only for an order.
 */
const papers = [
  { id: 56, title: '考场体验卷', price: '0.00' },
  { id: 57, title: '专业实务全真卷', price: '19.90' },
  { id: 58, title: '实践能力全真卷', price: '19.90' },
]

/** The papers that were paid for, by anybody: the token stands behind the address's "#", which browsers don't send. */
const paidPapers = perWorld(() => new Set<number>())

// Registers the kind that the order lines below carry. An unknown id finds nothing.
sells('paper', {
  find(_call, id) {
    const paper = papers.find(one => one.id === id)
    return paper && { ...paper, cover_img: '', original_price: paper.price }
  },
  // Giving the same paper twice changes nothing, since the ids are kept in a set.
  give: ({ world }, id) => void paidPapers(world).add(id),
})

/** The site's script. It asks the app to take the payment, and is told the result. It also shows English chapters. */
const script = raw(`
  const isEnglish = location.hash.startsWith('#/pages/englistExam')
  document.querySelector(isEnglish ? '#papers' : '#english').hidden = true
  document.body.addEventListener('click', ({ target }) => {
    const { id, prepay } = target.dataset
    if (prepay) parent.postMessage([{ msg: { title: '购买', data: JSON.stringify({ prepay, id: Number(id) }) } }], '*')
    else if (id) say('考试界面与正式考场一致，请准备好完整的时间。')
  })
  const say = text => (document.querySelector('output').textContent = text)
  window.pushMessage = text => {
    const [outcome, id] = text.split('｜')
    say(outcome)
    const button = document.querySelector('[data-id="' + Number(id) + '"]')
    if (outcome !== '支付成功' || !button) return
    delete button.dataset.prepay
    button.textContent = '开始'
  }
  addEventListener('message', ({ source, data }) => {
    if (source === parent && typeof data?.pushMessage === 'string') pushMessage(data.pushMessage)
  })
`)

/**
 * Marked as raw, like the script, so that the html template inserts the text without escaping it.
 */
const style = raw(`
  body { margin: 0; padding: 16px 32px; background: #eef3ff; color: #333; font: 15px/1.6 system-ui }
  h1 { margin: 0 0 12px; font-size: 20px }
  ul { display: flex; flex-wrap: wrap; gap: 12px; margin: 0; padding: 0; list-style: none }
  li { flex: 1 0 180px; padding: 16px; border-radius: 12px; background: #fff }
  button { width: 100%; height: 40px; margin-top: 12px; border: 0; border-radius: 20px; background: #5e8bff; color: #fff; font: inherit }
  output { display: block; margin-top: 12px; color: #5e8bff }
`)

/**
 * Orders are placed while the page is built, so every load makes new ones for the papers that are
 * still unpaid.
 */
export const routes = new Hono().get('/web/mock_mobile/', context => {
  const world = worldOf(context)
  const paid = paidPapers(world)
  // Stands inside the handler because it needs the world of this request and the papers paid for
  // in it.
  function orderFor({ id, title, price }: (typeof papers)[number]): string {
    const due = hundredths(price)
    // No order is made for a free paper or one that was paid for: paper 56 costs 0.00, so its due
    // is 0.
    if (!due || paid.has(id)) return ''
    // A single line with num 1 and no freight, which is why total and due are the same amount
    // below.
    const lines = [{ kind: 'paper' as const, id, title, cover_img: '', price: due, num: 1 }]
    return prepay(place(world, { lines, total: due, freight: 0, due }))
  }
  // Titles and prices are escaped on insertion, while the list items are html templates themselves
  // and go in as markup.
  return context.html(html`
    <!doctype html>
    <html lang="zh-CN">
      <meta name="viewport" content="width=device-width" />
      <title>人机模拟考试</title>
      <style>
        ${style}
      </style>
      <body>
        <section id="papers">
          <h1>人机模拟考试</h1>
          <ul>
            ${papers.map(paper => {
              const order = orderFor(paper)
              return html`<li>
                ${paper.title}
                <button data-id="${paper.id}" data-prepay="${order}">
                  ${order ? `购买 ￥${paper.price}` : '开始'}
                </button>
              </li>`
            })}
          </ul>
          <output></output>
        </section>
        <section id="english">
          <h1>护理专业英语</h1>
          <p>“Take a deep breath and hold it.” 是请病人深吸一口气并屏住。</p>
        </section>
        <script>
          ${script}
        </script>
      </body>
    </html>
  `)
})
