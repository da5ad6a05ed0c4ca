import type { NoticesReply, NoticeText } from '@/areas/support/texts/types'
import { timeFormat } from '@/utils/dates'
import { get, paged, Refuse } from '../../core'

export const notices = [
  [
    '2025年护士执业资格考试准考证打印时间及注意事项',
    '<p>准考证自考前10天起可以打印，请核对姓名、证件号与考点。</p><p>信息有误的，请在开考前三天联系报名时的考点更正。</p>',
  ],
  [
    '考前冲刺直播课本周六晚七点开讲，请提前预约',
    '<p>在“学习—直播课”中预约，开课前会收到提醒。错过的同学可以在第二天看回放。</p>',
  ],
  [
    '题库已更新：新增历年真题解析与高频考点',
    '<p>本次更新了循环、呼吸两章的解析，并为高频考点加上了标记。</p><p>已有的做题记录和错题本不受影响。</p>',
  ],
  [
    '关于谨防假冒工作人员收取“押题费”的提醒',
    '<p><b>我们不出售任何“考前押题”“内部答案”。</b></p><p>凡以此名义要求转账的，请不要付款，并拨打官方投诉热线告诉我们。</p>',
  ],
  [
    '系统将于周日凌晨两点至四点维护',
    '<p>维护期间可以继续看已下载的课程，答题记录会在维护结束后自动提交。</p>',
  ],
  ['端午节期间答疑安排', '<p>节日当天老师休息，提出的问题在次日中午前答复。</p>'],
  ['“我的答疑”可以上传图片了', '<p>每个问题最多三张图片，拍清楚题干，老师答得更快。</p>'],
  ['发票申请改为线上办理', '<p>付款后30天内，联系课程的售后客服即可开具电子发票。</p>'],
  ['私塾班学员群的发言时间调整', '<p>每天22:30至次日7:00群内免打扰，紧急问题请私信班主任。</p>'],
  ['教材发货说明', '<p>每天16点前付款的订单当天发出，之后的次日发出；偏远地区需多等两到三天。</p>'],
  ['欢迎使用Quillon教育', '<p>从选择考试科目开始，题库、课程和学习计划都会跟着它走。</p>'],
].map(([title = '', content = ''], index) => ({ id: index + 1, title, content }))

get('index', 'notice/get_list', (call): NoticesReply => {
  const { rows, more } = paged(call, notices)
  return { lists: rows.map(({ id, title }) => ({ id, title })), more }
})

get('index', 'notice/info', (call): { info: NoticeText } => {
  const notice = notices.find(({ id }) => id === call.number('id'))
  if (!notice) throw new Refuse('公告不存在或已撤下')
  const { id, title, content } = notice
  const create_time = timeFormat(Date.now() / 1000 - id * 2 * 86_400, 'yyyy-MM-dd hh:mm')
  return { info: { title, content, publisher: 'Quillon教育', create_time } }
})
