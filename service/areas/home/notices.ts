import { get, paged } from '../../core'

export const notices = [
  '2025年护士执业资格考试准考证打印时间及注意事项',
  '考前冲刺直播课本周六晚七点开讲，请提前预约',
  '题库已更新：新增历年真题解析与高频考点',
  '关于谨防假冒工作人员收取“押题费”的提醒',
  '系统将于周日凌晨两点至四点维护',
  '端午节期间答疑安排',
].map((title, index) => ({ id: index + 1, title }))

get('index', 'notice/get_list', call => {
  const { rows: lists, more } = paged(call, notices)
  return { lists, more }
})
