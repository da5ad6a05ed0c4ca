import type {
  FeedbackReply,
  FeedbackThread,
  Report,
  ReportPage,
  TypeChoice,
} from '@/areas/support/complaints/types'
import { timeFormat } from '@/utils/dates'
import { get, paged, perWorld, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { sentPictures } from '../app/files'

type Feedback = Report & { replies: FeedbackReply[] }

/** What somebody has told the service, the newest first. */
interface Reports {
  complaints: Report[]
  feedbacks: Feedback[]
}

const complaintTypes: TypeChoice[] = [
  { id: 1, title: '老师服务', describe: '答疑不及时、态度不好或讲解有误' },
  { id: 2, title: '班主任服务', describe: '督学、排课与入群方面的问题' },
]
const adviceTypes: TypeChoice[] = [
  { id: 11, title: '功能异常', describe: '闪退、卡顿、无法播放或无法做题' },
  { id: 12, title: '产品建议', describe: '希望增加或改进的功能' },
].map(choice => ({ ...choice, type: 'advice' }))

const timeAgo = (days = 0) => timeFormat(Date.now() / 1000 - days * 86_400)

const wishes = [
  '希望夜间模式下解析的字再亮一点，下夜班躺着看题有些费眼。',
  '能不能按“近三个月做错的题”筛选？错题本现在有点长。',
  '视频播放到一半切到后台，再回来进度会往回跳十几秒。',
  '建议在答题卡上显示每题用时，方便找出卡住的知识点。',
  '下载好的课程希望可以按章节批量删除。',
]

const service = { avatar: '/service/media/avatar-1.png', nickname: '官方客服', images: [] }

function sampleFeedback(row: number): Feedback {
  const days = row * 3 + 1
  return {
    _id: `feedback-${row}`,
    advice_name: adviceTypes[row % 2]!.title,
    content: wishes[row % wishes.length]!,
    create_time: timeAgo(days),
    update_time: timeAgo(days),
    images: [],
    status: 0,
    is_read: 1,
    replies: [],
  }
}

/** One answered and unread, one with all that can follow, and so many that wait that they need a second page. */
function sampleReports(): Reports {
  const [answered, supplemented, ...waiting] = Array.from({ length: 21 }, (_, row) => sampleFeedback(row))
  const answer = { ...service, teacher_name: '陈老师' }
  Object.assign(answered!, {
    status: 1,
    is_read: 0,
    update_time: timeAgo(),
    images: ['/service/media/question-ecg.png', '/service/media/question-heart.png'],
    replies: [
      { ...answer, create_time: timeAgo(), content: '您好，下个版本会提高夜间模式的对比度，感谢您的建议！' },
    ],
  })
  Object.assign(supplemented!, {
    status: 1,
    update_time: timeAgo(1),
    replies: [
      { ...answer, create_time: timeAgo(3), content: '您好，请问您指的是题库错题，还是模考错题？' },
      {
        avatar: '/service/media/avatar-2.png',
        nickname: '林小雨',
        create_time: timeAgo(2),
        content: '两边都需要，题库的更急一些。',
        images: ['/service/media/question-injection.png'],
      },
      { ...answer, create_time: timeAgo(1), content: '明白了，已经转给产品同事。' },
    ],
  })
  const complaint: Report = {
    type_name: complaintTypes[0]!.title,
    content: '上周三晚上提的问题，到现在还没有老师回复，考试快到了，比较着急。',
    create_time: timeAgo(8),
    mobile: '13800000001',
    images: ['/service/media/question-temperature.png'],
  }
  return { complaints: [complaint], feedbacks: [answered!, supplemented!, ...waiting] }
}

const reports = perWorld(() => new Map([[1001, sampleReports()]]))

function reportsOf(call: Call): Reports {
  const { id } = userOf(call)
  const known = reports(call.world).get(id) ?? { complaints: [], feedbacks: [] }
  reports(call.world).set(id, known)
  return known
}

/** Whether somebody has an answer that they have not seen. */
export const hasNewReply = (call: Call) => reportsOf(call).feedbacks.some(({ is_read }) => is_read === 0)

/** What was written, and about which of the types. */
function written(call: Call, field: string, types: readonly TypeChoice[]) {
  const type = types.find(({ id }) => id === call.number(field))
  if (!type) throw new Refuse('请选择类型')
  return { name: type.title, content: textOf(call), create_time: timeAgo(), images: sentPictures(call) }
}

function textOf(call: Call): string {
  const text = call.text('content').trim()
  if (!text) throw new Refuse('请输入问题描述')
  return text
}

function mobileOf(call: Call, field: string): string {
  const mobile = call.text(field)
  if (!/^\d{11}$/.test(mobile)) throw new Refuse('请输入正确格式的联系电话')
  return mobile
}

get('index', 'complain/type_list', () => ({ list: complaintTypes }))
post('index', 'feedback/advice_type', () => adviceTypes)

post('index', 'complain/sub_complain', call => {
  const { name: type_name, ...report } = written(call, 'type', complaintTypes)
  reportsOf(call).complaints.unshift({ ...report, type_name, mobile: mobileOf(call, 'mobile') })
})

post('index', 'feedback/sub_feedback', call => {
  const { name: advice_name, ...report } = written(call, 'advice_type', adviceTypes)
  mobileOf(call, 'phone')
  const { feedbacks } = reportsOf(call)
  const { create_time: update_time } = report
  const _id = `feedback-${feedbacks.length}`
  feedbacks.unshift({ ...report, advice_name, update_time, _id, status: 0, is_read: 1, replies: [] })
})

get('index', 'complain/get_list', (call): ReportPage => {
  const { rows: list, more } = paged(call, reportsOf(call).complaints)
  return { list, more }
})

get('index', 'feedback/get_list', (call): ReportPage => {
  const { rows, more } = paged(call, reportsOf(call).feedbacks)
  return { list: rows.map(({ replies: _, ...feedback }) => feedback), more }
})

function requiredFeedback(call: Call): Feedback {
  const found = reportsOf(call).feedbacks.find(({ _id }) => _id === call.text('feedback_id'))
  if (!found) throw new Refuse('反馈不存在')
  return found
}

/** Its answers count as seen from then on. */
post('index', 'feedback/detail', (call): { list: FeedbackThread } => {
  const feedback = requiredFeedback(call)
  feedback.is_read = 1
  const { replies: reply, advice_name: _, ...Feedback } = feedback
  return { list: { Feedback, reply } }
})

post('index', 'feedback/sub_supplement', call => {
  const { nickname = '', avatar = '' } = userOf(call)
  const feedback = requiredFeedback(call)
  if (feedback.replies.some(({ teacher_name }) => !teacher_name)) throw new Refuse('每次反馈仅能补充一次')
  const content = textOf(call)
  const create_time = timeAgo()
  feedback.replies.push({ nickname, avatar, content, create_time, images: sentPictures(call) })
  feedback.update_time = create_time
})
