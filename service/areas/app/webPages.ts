import { Hono } from 'hono'
import { html } from 'hono/html'

/** Web pages of the service, which the app shows in a frame. */
const pages: Record<string, { title: string; text: string }> = {
  checkin: {
    title: '坚持21天领学习卡',
    text: '每天做完十道题即可打卡。连续打卡21天，领取一张题库学习卡。',
  },
  shop: { title: '官方商城', text: '同一本书，同一门课，也可以在这里购买。' },
}

export const routes = new Hono().get('/web/:name{.+}', (context, next) => {
  const page = pages[context.req.param('name')]
  if (!page) return next() // an area's own
  const info = { href: context.req.url, title: page.title, subtitle: page.text, img: '/static/logo.png' }
  const message = [{ msg: { data: JSON.stringify({ info }) } }]
  return context.html(html`
    <!doctype html>
    <html lang="zh-CN">
      <meta name="viewport" content="width=device-width" />
      <title>${page.title}</title>
      <body style="padding: 8px 24px; font: 16px/1.8 system-ui">
        <h1 style="font-size: 20px">${page.title}</h1>
        <p>${page.text}</p>
        <button
          style="padding: 10px 28px; border: 0; border-radius: 24px; background: #5e8bff; color: #fff; font: inherit"
          onclick="parent.postMessage(${JSON.stringify(message)}, '*')"
        >
          分享给好友
        </button>
      </body>
    </html>
  `)
})
