import type { CommentItem, CommentsReply, Created, RepliesReply } from '@/areas/question/talk/types'
import { Done, get, paged, perWorld, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { requiredExam, requiredText } from './talk/fields'
import { contributions, totals, type Contribution } from './talk/sample'

const said = perWorld(contributions)
const nextId = (list: { id: number }[]) => Math.max(0, ...list.map(({ id }) => id)) + 1
const now = () => Math.floor(Date.now() / 1000)

function requiredContribution(call: Call, name = 'id'): Contribution {
  const id = Number(call.required(name))
  const found = said(call.world).find(one => one.id === id)
  if (!found) throw new Refuse('该评论已被删除')
  return found
}

const repliesOf = (call: Call, { id }: Contribution) =>
  said(call.world)
    .filter(({ under }) => under === id)
    .sort((a, b) => b.time - a.time || b.id - a.id)

/** A comment as the caller sees it. Anonymous authors are shown only to themselves. */
function shown(call: Call, one: Contribution): CommentItem {
  const reader = userOf(call).id
  const isHidden = one.isAnonymous && one.member_id !== reader
  const nickname = one.isAnonymous ? '匿名用户' : one.nickname
  return {
    id: one.id,
    object_id: one.under ? undefined : one.exam_id,
    member_id: isHidden ? 0 : one.member_id,
    nickname,
    user_name: nickname,
    avatar: one.isAnonymous ? '' : one.avatar,
    content: one.content,
    create_time: one.time,
    like_num: one.likes + one.likedBy.size,
    like_status: Number(one.likedBy.has(reader)),
    reply_num: one.under ? undefined : repliesOf(call, one).length,
    evaluated_nickname: one.answered,
  }
}

const likes = ({ likes, likedBy }: Contribution) => likes + likedBy.size

get('third', 'examComment/index', (call): CommentsReply => {
  const exam_id = requiredExam(call)
  const all = said(call.world).filter(one => one.exam_id === exam_id && !one.under)
  const isMine = call.text('type') === '1'
  const list = isMine ? all.filter(({ member_id }) => member_id === userOf(call).id) : all
  const newest = (a: Contribution, b: Contribution) => b.time - a.time || b.id - a.id
  list.sort(call.text('sort') === '2' ? newest : (a, b) => likes(b) - likes(a) || newest(a, b))
  const { rows, more } = paged(call, list, 20)
  return { list: rows.map(one => shown(call, one)), total: totals[exam_id] ?? all.length, more }
})

const repliesPerPage = 10
get('third', 'examComment/reply_list', (call): RepliesReply => {
  const replies = repliesOf(call, requiredContribution(call, 'comment_id'))
  const last = replies.findIndex(({ id }) => id === call.number('last_reply_id'))
  const rest = replies.slice(last + 1)
  return {
    list: rest.slice(0, repliesPerPage).map(one => shown(call, one)),
    more: Number(rest.length > repliesPerPage),
  }
})

function say(call: Call, exam_id: number, to?: Contribution): Done {
  const { id: member_id, nickname = '', avatar = '' } = userOf(call)
  const all = said(call.world)
  const one: Contribution = {
    id: nextId(all),
    exam_id,
    member_id,
    nickname,
    avatar,
    isAnonymous: call.text('anonymous') === '1',
    content: requiredText(call, '请输入评论内容'),
    time: now(),
    likes: 0,
    likedBy: new Set(),
    under: to && (to.under ?? to.id),
    answered: to && (to.isAnonymous ? '匿名用户' : to.nickname),
  }
  all.push(one)
  return new Done(to ? '回复成功' : '评论成功', { id: one.id } satisfies Created)
}
post('third', 'examComment/comment_action', call => say(call, requiredExam(call)))
post('third', 'examComment/reply_action', call => {
  const to = requiredContribution(call)
  return say(call, to.exam_id, to)
})

function remove(call: Call): Done {
  const { id, member_id } = requiredContribution(call)
  if (member_id !== userOf(call).id) throw new Refuse('只能删除自己的评论')
  const all = said(call.world)
  const kept = all.filter(one => one.id !== id && one.under !== id)
  all.splice(0, all.length, ...kept)
  return new Done('删除成功')
}
post('third', 'examComment/comment_del', remove)
post('third', 'examComment/reply_del', remove)

function like(call: Call): void {
  const { likedBy } = requiredContribution(call)
  const { id } = userOf(call)
  if (!likedBy.delete(id)) likedBy.add(id)
}
post('third', 'examComment/like_action', like)
post('third', 'examComment/reply_like_action', like)

post('third', 'examComment/report_action', call => {
  userOf(call)
  requiredContribution(call)
  return new Done('举报成功，我们会尽快处理')
})

post('index', 'talk/error_correction', call => {
  userOf(call)
  requiredExam(call)
  requiredText(call, '请填写完善答案和类型')
  return new Done('提交成功')
})
