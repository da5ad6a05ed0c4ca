import type { TeacherQuestion } from '@/areas/question'
import type { QuestionReply, UrgeEntry } from '@/areas/support/questions/types'
import { get, paged, perWorld, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { sentPictures } from '../app/files'
import { chapterById, courseById } from '../courses/banks'
import { chapterOf, lessonOfVideo, videoCourse } from '../lessons/courses'
import { chapterOf as chapterOfQuestion } from './records'
import { askedAtFirst, timeAgo, type AskedQuestion } from './teacherSample'

/** Everything that was asked, the newest first. */
const questions = perWorld(askedAtFirst)

const rowOf = ({ urges, urgedBy, helps, helped, answer, ...asked }: AskedQuestion): TeacherQuestion => ({
  _id: asked._id,
  nickname: asked.nickname,
  avatar: asked.avatar,
  content: asked.content,
  images: asked.images,
  create_time: asked.create_time,
  update_time: asked.update_time,
  status: answer ? 1 : 0,
  urge_num: urges + urgedBy.size,
  help_num: helps + helped.size,
})

const isNews = ({ answer, isRead }: AskedQuestion) => answer !== undefined && !isRead
const urgedNews = ({ answer, urgedBy }: AskedQuestion, id: number) =>
  answer !== undefined && urgedBy.get(id)?.isRead === false

/** Whether there are unseen answers to the user's own questions, and to those that they have urged. */
export function newAnswers(call: Call): { release_read: 0 | 1; urge_read: 0 | 1 } {
  const { id } = userOf(call)
  const all = questions(call.world)
  return {
    release_read: all.some(one => one.member_id === id && isNews(one)) ? 1 : 0,
    urge_read: all.some(one => urgedNews(one, id)) ? 1 : 0,
  }
}
post('index', 'Qa/read', call => ({ list: newAnswers(call) }))

get('index', 'Qa/get_list', call => {
  const asked = questions(call.world).filter(
    ({ type, obj_id }) => type === call.number('type', 1) && obj_id === call.number('obj_id'),
  )
  const { rows, more } = paged(call, asked)
  return { list: rows.map(rowOf), more }
})

const hasStatus = (call: Call) => (asked: AskedQuestion) => (asked.answer ? 1 : 0) === call.number('status')

get('index', 'Qa/my_list', (call): { list: TeacherQuestion[] } => {
  const { id } = userOf(call)
  const own = questions(call.world).filter(({ member_id }) => member_id === id)
  const { rows } = paged(call, own.filter(hasStatus(call)))
  return { list: rows.map(asked => ({ ...rowOf(asked), is_read: isNews(asked) ? 0 : 1 })) }
})

get('index', 'Qa/my_urge_list', (call): { list: UrgeEntry[] } => {
  const { id } = userOf(call)
  const urged = questions(call.world).filter(({ urgedBy }) => urgedBy.has(id))
  const { rows } = paged(call, urged.filter(hasStatus(call)))
  return {
    list: rows.map(asked => ({
      question_id: asked._id,
      is_read: urgedNews(asked, id) ? 0 : 1,
      update_time: asked.urgedBy.get(id)!.update_time,
      question: rowOf(asked),
    })),
  }
})

/** The question or lesson that somebody has asked about. The page has a link to it. */
function placeOf({ type, obj_id }: Pick<AskedQuestion, 'type' | 'obj_id'>) {
  if (type === 2) {
    const lesson = lessonOfVideo(obj_id)
    if (!lesson) throw new Refuse('课程不存在')
    const chapter = chapterOf(Math.floor(lesson.id / 10))!
    const { course_id, id } = lesson
    const names = { course_name: videoCourse(course_id)!.title, chapter_name: chapter.name }
    return { type, obj_id: id, course_id, chapter_id: chapter.id, ...names }
  }
  const chapter = chapterById(chapterOfQuestion(obj_id))
  if (!chapter) throw new Refuse('题目不存在')
  const { id: chapter_id, course_id, name: chapter_name } = chapter
  return { type, obj_id, course_id, chapter_id, chapter_name, course_name: courseById(course_id)!.title }
}

post('index', 'Qa/sub_question', call => {
  const { id: member_id, nickname = '', avatar = '' } = userOf(call)
  const [content, images] = [call.text('content').trim(), sentPictures(call)]
  if (!content) throw new Refuse('请输入您的问题')
  const about = { type: call.text('type') === '2' ? 2 : 1, obj_id: Number(call.required('obj_id')) } as const
  placeOf(about)
  const all = questions(call.world)
  all.unshift({
    _id: `qa-new-${all.length}`,
    ...{ member_id, nickname, avatar, content, images },
    create_time: timeAgo(),
    update_time: timeAgo(),
    ...about,
    urges: 0,
    helps: 0,
    urgedBy: new Map(),
    helped: new Set(),
  })
})

function requiredQuestion(call: Call): AskedQuestion {
  const found = questions(call.world).find(({ _id }) => _id === call.text('question_id'))
  if (!found) throw new Refuse('问题不存在')
  return found
}

post('index', 'Qa/get_detail', (call): QuestionReply => {
  const { id } = userOf(call)
  const asked = requiredQuestion(call)
  return {
    question: {
      ...rowOf(asked),
      ...placeOf(asked),
      is_urge: asked.urgedBy.has(id) ? 1 : 0,
      is_help: asked.helped.has(id) ? 1 : 0,
    },
    Answer: asked.answer ?? [],
  }
})

/** What the endpoint does, by the `type` of the request. Each person counts once. */
const actions: Record<number, (asked: AskedQuestion, userId: number) => void> = {
  1: ({ helped }, id) => void helped.add(id),
  2: ({ urgedBy }, id) =>
    void (urgedBy.has(id) || urgedBy.set(id, { update_time: timeAgo(), isRead: false })),
  3: (asked, id) => {
    if (asked.member_id === id) asked.isRead = true
    const urge = asked.urgedBy.get(id)
    if (urge) urge.isRead = true
  },
}

post('index', 'Qa/base_action', call => {
  const { id } = userOf(call)
  const act = actions[call.number('type')]
  if (!act) throw new Refuse('参数错误：type')
  act(requiredQuestion(call), id)
})
