import type { ClaimOverview } from '@/areas/courses/claim/requests'
import { mobilePattern } from '@/utils/checks'
import { get, perWorld, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { catalogueOf } from './catalogue'
import { buyStatus, own } from '../shop/ownership'

/** Numbers that orders in the other shop are looked up by, for each user. */
const numbers = perWorld(() => new Map([[1001, '13800000001']]))

/** Four courses of different kinds that were ordered in the other shop, and can be claimed. */
const ordered = (call: Call) => catalogueOf(call).slice(7, 11)

get('index', 'scene/tiktok', (call): ClaimOverview => {
  const mobile = numbers(call.world).get(userOf(call).id) ?? ''
  // Only the sample users have ordered anything.
  const courses = mobile.startsWith('1380000000') ? ordered(call) : []
  return {
    mobile,
    er_code: '/service/media/qr-code.png',
    lists: courses.map(({ id, title, cover_img, type, temp_type }) => {
      return { id, title, cover_img, type, temp_type, status: buyStatus(call, 'course', id) }
    }),
    items: [
      { image: '/service/media/banner-1.png', applet_url: '/pages3/courseDetail/courseDetail?id=2' },
      { image: '/service/media/banner-3.png' },
    ],
  }
})

post('index', 'scene/mobile', call => {
  const user = userOf(call)
  if (!mobilePattern.test(call.required('mobile'))) throw new Refuse('手机号格式不正确')
  numbers(call.world).set(user.id, call.text('mobile'))
})

post('index', 'scene/receive', call => {
  userOf(call)
  const id = Number(call.required('id'))
  if (!ordered(call).some(course => course.id === id)) throw new Refuse('没有可领取的课程')
  own(call, 'course', id)
})
