import type {
  AdvertItem,
  CodeRecord,
  CodeRecords,
  DeviceBinding,
  ReadFlags,
  RedeemResult,
  UserProfile,
} from '@/areas/account/types'
import { timeFormat } from '@/utils/dates'
import { Done, get, paged, perWorld, post, Refuse, type Call } from '../../core'
import { bindMobile, loginOf, userOf } from './accounts'
import { gifts, type CatalogueCourse } from '../courses/catalogue'
import { daysOf, daysWithUs } from '../daily/checkIns'
import { hasNewReply } from '../support/reports'
import { own, owns } from '../shop/ownership'
import { answeredSince, midnight } from '../question/records'
import { newAnswers } from '../question/teacherQuestions'

const day = 86_400_000

/** What the service keeps of a user besides the account. */
interface Personal {
  im_guide: 0 | 1
  device: DeviceBinding
  redeemed: CodeRecord[]
}

const personal = perWorld<Map<number, Personal>>(() => new Map())

/** The record behind the caller's profile. */
export function personalOf(call: Call): Personal {
  const { id } = userOf(call)
  const known = personal(call.world)
  if (!known.has(id)) {
    known.set(id, {
      im_guide: 1,
      device: { status: 1, equip_status: 1 },
      redeemed: [],
    })
  }
  return known.get(id)!
}

/** Weeks begin on Monday. */
function activityOf(call: Call): Pick<UserProfile, 'today_num' | 'week_num' | 'study_num'> {
  const answered = (since: number) => answeredSince(call.world, userOf(call).id, since)
  const monday = midnight() - ((new Date().getDay() + 6) % 7) * day
  return { today_num: answered(midnight()), week_num: answered(monday), study_num: daysOf(call).size }
}

get('index', 'center/index', (call): { info: UserProfile } => {
  const { id, nickname = '', avatar = '', mobile, svip = 0 } = userOf(call)
  return {
    info: {
      id,
      nickname,
      avatar,
      mobile: mobile.replace(/^(\d{3})\d{4}/, '$1****'),
      mobile_full: mobile,
      svip,
      days: daysWithUs(call),
      level: 3,
      level_name: '勤学',
      ...activityOf(call),
      im_guide: personalOf(call).im_guide,
    },
  }
})

post('index', 'center/edit', call => {
  const account = userOf(call)
  const nickname = call.required('nickname').trim()
  if (!nickname || nickname.length > 10) throw new Refuse('昵称应为1-10个字')
  Object.assign(account, { nickname, avatar: call.text('avatar') })
})

post('index', 'member/bind_mobile', call => {
  bindMobile(call, call.required('mobile'))
  return { info: loginOf(userOf(call), call.token) }
})

post('index', 'read/read', (call): { list: ReadFlags } => {
  const { release_read: qa_release, urge_read: qa_urge } = newAnswers(call)
  return { list: { feedback: hasNewReply(call), qa_release, qa_urge } }
})

get('index', 'center/equip_unbind', call => personalOf(call).device)
post('index', 'center/equip_unbind', call => {
  personalOf(call).device.status = 0
})

const adverts: Record<string, AdvertItem[]> = {
  2: [
    {
      id: 21,
      type: 2,
      image: '/service/media/advert-bottom.png',
      url: '/pages2/classDetail/classDetail?id=1',
    },
  ],
  3: [
    { id: 31, type: 3, image: '/service/media/advert-code.png', url: '/pages/user_code/user_code' },
    { id: 32, type: 4, image: '/service/media/advert-feedback.png', url: '/pages/feedback/feedback' },
  ],
}
get('index', 'advertisement/advert', call => ({ list: adverts[call.text('from')] ?? [] }))

post('index', 'center/feedback', call => {
  userOf(call)
  call.required('content')
  if (call.required('mobile').length !== 11) throw new Refuse('请输入正确格式的联系电话')
})

/** Each code is good for one course. */
const codes: Record<string, { course: CatalogueCourse; teacher_name: string }> = {
  HUKAO2026: { course: gifts[0]!, teacher_name: '周老师' },
  SISHU2026: { course: gifts[1]!, teacher_name: '陈老师' },
}

const user_desc = `
  <p>1. 兑换码由辅导老师发放，每个兑换码只能使用一次。</p>
  <p>2. 兑换成功后，课程会出现在“学习”页面中。</p>
  <p>3. 体验兑换码：<b>${Object.keys(codes).join('、')}</b></p>`

get('index', 'center/code_use_record_v2', (call): CodeRecords => ({
  user_desc,
  list: paged(call, personalOf(call).redeemed).rows,
}))

post('index', 'center/use_code', call => {
  const refuse = (content: string) => {
    throw new Refuse(content, 0, { title: '领取失败', content } satisfies RedeemResult)
  }
  const account = userOf(call)
  const { redeemed } = personalOf(call)
  const code = call.text('ex_code').trim().toUpperCase()
  const { course, teacher_name } = codes[code] ?? refuse('兑换码不存在，请核对后重新输入。')
  if (owns(call, 'course', course.id)) refuse('该兑换码已被使用。')
  own(call, 'course', course.id)
  redeemed.unshift({
    course_img: course.cover_img,
    course_name: course.title,
    teacher_name,
    create_time: timeFormat(Date.now() / 1000, 'yyyy-MM-dd hh:mm'),
  })
  if (course.title.includes('私塾班')) account.svip = 1
  const result: RedeemResult = { title: '领取成功', content: `《${course.title}》已放入您的学习中心。` }
  return new Done('领取成功', result)
})
