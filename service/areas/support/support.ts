import { Hono } from 'hono'
import type { CustomerServiceChannel } from '@/areas/support/types'
import { get, type Call } from '../../core'

get('third', 'member/custom', call => {
  const link = call.address('customer-service')
  const customs: CustomerServiceChannel[] = [
    { url_type: 1, url: link, sort: 1 },
    { url_type: 2, url: '/service/media/qr-code.png', sort: 2 },
    { url_type: 1, url: link, sort: 3 },
  ]
  return { custom: { customs, work_time: '工作日 9:00-18:00' } }
})

const code = '/service/media/qr-code.png'
get('index', 'index/customer', () => ({
  info: { customer_wx: code, product_wx: code, customer_phone: '400-800-0000' },
}))

/** Whom a page of something for sale lets people ask: before they buy it, afterwards, and all together. */
export const serviceLinks = (call: Call) => ({
  presale_url: call.address('customer-service'),
  after_url: call.address('customer-service'),
  qun_url: code,
})

/** Where a customer-service link leads: on a phone, into a chat app. */
export const routes = new Hono().get('/customer-service', context =>
  context.html(`<!doctype html><html lang="zh"><meta name="viewport" content="width=device-width">
    <title>在线客服</title><body style="font: 16px/1.8 system-ui; padding: 24px">
    <h1 style="font-size: 20px">在线客服</h1><p>您好，请问有什么可以帮您？</p>`),
)

const agreements: Record<string, string> = {
  1: `<h3>用户协议</h3>
    <p>欢迎使用Quillon教育。注册并使用本应用，即表示您已阅读并同意以下内容。</p>
    <p><b>一、账号</b><br>账号仅供本人学习使用，请妥善保管密码。同一账号在新设备登录后，原设备将退出登录。</p>
    <p><b>二、课程与题库</b><br>课程、题库和讲义受著作权保护，未经许可不得录制、转发或出售。</p>
    <p><b>三、服务</b><br>我们会尽力保证服务稳定；维护前将提前在应用内通知。</p>
    <p><b>四、注销</b><br>您可以随时在“设置—账户管理”中注销账号。</p>`,
  2: `<h3>隐私政策</h3>
    <p>我们只收集提供学习服务所必需的信息。</p>
    <p><b>一、我们收集的信息</b><br>手机号用于登录；做题与听课记录用于生成学习报告；设备信息用于保障账号安全。</p>
    <p><b>二、权限</b><br>相机与相册仅在您上传图片时使用，拨打电话仅在您点击热线时使用。</p>
    <p><b>三、您的权利</b><br>您可以查看、更正个人信息，也可以注销账号；注销后个人信息将被删除。</p>`,
}
get('index', 'center/about', call => ({ value: agreements[call.text('type')] ?? agreements[2] }))
