import type { ExamSubject, SubjectCategory, SubjectChoice } from '@/ui/subjects/subjects'
import { get, perWorld, post, Refuse, type Call } from '../../core'
import { accountOfToken, userOf } from './accounts'
import { figuresOf } from '../question/records'
import { subjects, subjectTree } from './subjectTree'

/** The subject that people without an account have chosen. */
export const guests = perWorld(() => ({ basic_type: '' as number | '' }))

/** The subject a call is about: the chosen one, or the first one for newcomers. */
export function subjectOf(call: Call): ExamSubject {
  const { basic_type } = accountOfToken(call.world, call.token) ?? guests(call.world)
  return subjects.find(({ id }) => id === Number(basic_type)) ?? subjects[0]!
}

const chooser = (call: Call) => (call.token ? userOf(call) : guests(call.world))

function chosenSubject(call: Call): SubjectChoice {
  const { basic_type } = chooser(call)
  const category = subjectTree.find(
    ({ id, children }) => id === 26 && children.some(of => of.id === basic_type),
  )
  return category ? { basic_id: category.id, city_id: basic_type } : { basic_id: basic_type, city_id: '' }
}

function choose(call: Call): void {
  const id = call.number('id')
  if (!subjectTree.some(({ children }) => children.some(known => known.id === id)))
    throw new Refuse('请选择考试学科')
  chooser(call).basic_type = id
}

/** All sample questions belong to the first subject, and so does what the person has answered. */
function treeFor(call: Call): SubjectCategory[] {
  if (!call.token) return subjectTree
  const { total_done_num, total_correct_rate } = figuresOf(call.world, userOf(call).id)
  const figures = { done_num: total_done_num, correct_rate: total_correct_rate }
  const [first, ...others] = subjectTree
  const [nurse, ...rest] = first!.children
  return [{ ...first!, children: [{ ...nurse!, ...figures }, ...rest] }, ...others]
}

get('third', 'index/basic_list', call => ({ list: treeFor(call), info: chosenSubject(call) }))
get('index', 'index/basic_list', call => ({ lists: treeFor(call), info: chosenSubject(call) }), {
  compressed: true, // the real service compresses some of its larger replies
})
post('third', 'index/basic_action', choose)
post('index', 'index/basic_action', choose)
