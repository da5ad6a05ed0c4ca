import { Hono } from 'hono'
import { html } from 'hono/html'

const page = 'margin: 0; font: 16px/1.8 system-ui; color: #333; background: #fff'

/** The viewer that lessons show their documents with, and a document. */
export const routes = new Hono()
  .get('/handouts/viewer', context => {
    const file = context.req.query('file') ?? ''
    if (!/^https?:/.test(file)) return context.notFound()
    return context.html(html`
      <!doctype html>
      <title>讲义</title>
      <body style="${page}; display: flex; height: 100vh">
        <iframe src="${file}" style="flex: 1; border: 0"></iframe>
      </body>
    `)
  })
  .get('/handouts/infusion', context =>
    context.html(html`
      <!doctype html>
      <html lang="zh-CN">
        <meta name="viewport" content="width=device-width" />
        <title>静脉输液讲义</title>
        <body style="${page}; padding: 0 20px 24px">
          <h1 style="font-size: 20px">静脉输液 · 讲义</h1>
          <h2 style="font-size: 17px">一、目的</h2>
          <p>补充水分及电解质；增加循环血量；供给营养物质；输入药物，治疗疾病。</p>
          <h2 style="font-size: 17px">二、滴速的计算</h2>
          <p>每分钟滴数 = 液体总量（ml）× 点滴系数 ÷ 输液时间（min）</p>
          <p>例：1500ml液体，点滴系数15，要求5小时输完：1500 × 15 ÷ 300 = <b>75滴/分</b>。</p>
          <h2 style="font-size: 17px">三、常见输液反应</h2>
          <ul style="padding-left: 20px">
            <li>发热反应：减慢或停止输液，物理降温。</li>
            <li>急性肺水肿：端坐位、两腿下垂，加压给氧。</li>
            <li>静脉炎：抬高患肢、制动，50%硫酸镁湿敷。</li>
            <li>空气栓塞：左侧卧位、头低足高。</li>
          </ul>
        </body>
      </html>
    `),
  )
