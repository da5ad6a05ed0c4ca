import type { ClassFile, ClassGoodsReply, OwnClass } from '@/areas/courses/classes/requests'
import { get, paged, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { classes, cover, isVideo } from './catalogue'
import { classSale, coursesOfClass } from './offers'
import { buyStatus, owns } from '../shop/ownership'
import { heldCourse } from '../home/study'

function requiredClass(call: Call) {
  userOf(call)
  const found = classes.find(({ id }) => id === call.number('class_id'))
  if (!found || !owns(call, 'class', found.id)) throw new Refuse('您还不是该班级的学员')
  return found
}

get('index', 'study/member_class_courses', (call): OwnClass => {
  const { id, name } = requiredClass(call)
  const courses = coursesOfClass(call, id)
  const rows = (areVideos: boolean) =>
    courses.filter(course => isVideo(course) === areVideos).map(course => heldCourse(call, course))
  const [video_courses, exam_courses] = [rows(true), rows(false)]
  const info = { name, video_course_num: video_courses.length, exam_course_num: exam_courses.length, svip: 0 }
  return { info, video_courses, exam_courses }
})

const subjects = ['基础护理', '内科护理', '外科护理', '妇产科护理', '儿科护理', '精神科护理', '中医护理']

function files(call: Call): ClassFile[] {
  const handout = call.address('media/handout.pdf')
  const forms = [
    { name: '重点讲义.pdf', imagetype: 'pdf', url: handout },
    { name: '思维导图.png', imagetype: 'png', url: call.address('media/mind-map.png') },
    { name: '随堂练习.doc', imagetype: 'doc', url: handout },
  ]
  return subjects.flatMap(subject =>
    forms.map(({ name, ...file }) => ({ ...file, filename: `${subject}${name}` })),
  )
}

get('index', 'study/class_files', call => {
  requiredClass(call)
  return { list: paged(call, files(call), 20).rows }
})

get('index', 'classes/info', (call): ClassGoodsReply => {
  const found = classes.find(({ id }) => id === call.number('id'))
  if (!found) throw new Refuse('班级不存在')
  const { id, name } = found
  const { price, original_price, sale_num } = classSale(call, id)
  return {
    info: {
      id,
      name,
      banner: [cover(id), cover(id + 1), cover(id + 2)],
      label: ['直播督学', '不过退费'],
      price,
      original_price,
      feature: '课程、题库、教材与直播一次配齐',
      svip: id % 3 ? 0 : 1,
      sale_num: 120,
      virtual_sale_num: sale_num - 120,
      su_type: id % 2,
      su_desc: id % 2 ? '考试未通过，次年免费重读' : '购买后在“学习中心”学习',
      content: `<p><b>${name}</b>从零基础讲到考前一周。</p><p><img src="/service/media/banner-1.png"></p>`,
      buy_status: buyStatus(call, 'class', id),
    },
    bind_courses: coursesOfClass(call, id).map(course => {
      const { title: course_title, cover_img } = course
      return { id: course.id, cover_img, course_title, subtitle: '名师主讲，考点全覆盖', label: ['不限次数'] }
    }),
  }
})
