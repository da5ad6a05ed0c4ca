import { build, type Rolldown } from 'vite'
import { expect, test } from '../phone'

/** The cleaner alone, as a script for a page: only a real browser shows what markup does. */
async function bundle(): Promise<string> {
  const output = await build({
    configFile: false,
    logLevel: 'silent',
    build: {
      write: false,
      lib: { entry: 'src/ui/cleanHtml.ts', name: 'cleaner', formats: ['iife'], fileName: 'cleaner' },
    },
  })
  return (output as Rolldown.RolldownOutput[])[0]!.output[0].code
}

test('articles keep their text and looks, and lose whatever could run or leave its place', async ({
  page,
}) => {
  await page.goto('/static/logo.png')
  await page.addScriptTag({ content: await bundle() })
  const cleaned = (html: string) =>
    page.evaluate(text => {
      const { cleanHtml } = (window as unknown as { cleaner: typeof import('../../src/ui/cleanHtml') })
        .cleaner
      document.body.innerHTML = cleanHtml(text)
      return document.body.innerHTML
    }, html)

  const same = [
    '<p align="center"><b>重点</b><br><img src="https://cdn.test/a.png" width="90"></p>',
    '<table><tbody><tr><td colspan="2">呼吸</td></tr></tbody></table>',
    '<a href="/pages/set/set?id=1">设置</a>',
    '<span style="color: rgb(255, 0, 0); background-color: rgb(255, 0, 0);">遮住</span>',
  ]
  for (const html of same) expect(await cleaned(html)).toBe(html)

  const changed = {
    '<script>bad = 1</script><style>*{display:none}</style><iframe src="/"></iframe>文': '文',
    '<img src="/missing" onerror="bad = 1">': '<img src="/missing">',
    '<a href="javascript:bad=1">链接</a>': '<a>链接</a>',
    '<svg onload="bad = 1"></svg><math></math>画': '画',
    '<p class="van-overlay" id="app" style="position:fixed;font-size:18px">盖</p>':
      '<p style="font-size: 18px;">盖</p>',
    '<p style="background:url(/track) red">图</p>': '<p style="background-color: red;">图</p>',
    // Black on white is the editor's paper: the night look has its own.
    '<p style="color:#333;background:#fff;text-indent:2em">字</p>': '<p style="text-indent: 2em;">字</p>',
    // At night dark ink is lighter, unless it lies on paper of its own.
    '<b style="color:#00f">蓝</b>': '<b style="color: rgb(0, 0, 255); --night-ink: rgb(140,140,255);">蓝</b>',
    '<p style="background:#ff0"><b style="color:#00f">蓝</b></p>':
      '<p style="background-color: rgb(255, 255, 0);"><b style="color:#00f">蓝</b></p>',
    // Only what is a tag is one.
    'FEV1<FVC，RV>TLC，pH<7.35': 'FEV1&lt;FVC，RV&gt;TLC，pH&lt;7.35',
    '若a<b 则<b>c>d</b>，x<i': '若a&lt;b 则<b>c&gt;d</b>，x&lt;i',
    '<o:p>文</o:p><br/>字': '文<br>字',
  }
  for (const [html, safe] of Object.entries(changed)) expect(await cleaned(html)).toBe(safe)
  expect(await page.evaluate(() => 'bad' in window)).toBe(false)
})
