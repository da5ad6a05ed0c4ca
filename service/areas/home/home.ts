import type { HomeBanner, HomeReply } from '@/areas/home/main/types'
import { get, perWorld, type Call } from '../../core'
import { accountOfToken, userOf } from '../account/accounts'
import { subjectOf } from '../account/subjects'
import { courses } from '../courses/banks'
import { figuresOf } from '../question/records'

/** Pictures have whole addresses, as on a real service: by the "http" the app knows that it isn't one of its pages. */
const pictureAddress = (call: Call, name: string) => call.address(`media/${name}.png`)

function banners(call: Call): HomeBanner[] {
  return [
    [1, 'banner-1', '/pages3/courseScheduleDetail/courseScheduleDetail?course_id=101'],
    [1, 'banner-2', '/pages2/floatDetail/floatDetail?id=1'],
    [2, 'advert-wide', '/pages1/modeltest/modeltest'],
    [3, 'popup', '/pages1/free/free'],
    [4, 'floating', '/pages1/free/testSite'],
    [1, 'banner-4', call.address('web/checkin')],
  ].map(([type, image, url], index) => ({
    id: index + 1,
    type: type as number,
    image: pictureAddress(call, image as string),
    url: url as string,
  }))
}

const navigations = [
  ['学习中心', ''],
  ['每日一练', ''],
  ['每月模考', '/pages1/modeltest/modeltest'],
  ['精选题库', '/pages3/topicCollection/topicCollection'],
  ['免费专区', '/pages1/free/free'],
  ['打卡记录', '/pages/clock/clock'],
  ['公开课', '/pages2/listMore/listMore?type=3'],
].map(([name, url], index) => ({
  id: index + 11,
  name: name!,
  icon: `/service/media/nav-${index + 1}.png`,
  url,
}))

get('third', 'index/index', (call): HomeReply => {
  const { id: subjectId } = subjectOf(call)
  return {
    banner: banners(call),
    navigations,
    courses: courses
      .filter(course => course.subject_id === subjectId)
      .map(({ id, title, basic_type }) => ({ id, course_id: id, title, basic_type })),
  }
})

get('third', 'index/statistics', call => {
  // Nobody has a record without an account, so a guest's figures are all 0.
  return { statistics: figuresOf(call.world, call.token ? userOf(call).id : 0) }
})

/** Newcomers, who have no subject yet, see the guide once. */
const guided = perWorld(() => new Set<number>())
get('third', 'index/guide', call => {
  const user = accountOfToken(call.world, call.token)
  if (call.text('type') !== '1' || !user || user.basic_type || guided(call.world).has(user.id))
    return { guides: [] }
  guided(call.world).add(user.id)
  return { guides: [pictureAddress(call, 'guide-1'), pictureAddress(call, 'guide-2')] }
})
