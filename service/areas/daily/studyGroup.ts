import { members as people } from '../../data/comments'
import { Done, get, paged, perWorld, post, Refuse, type Call } from '../../core'
import { student, userOf, type Account } from '../account/accounts'
import { dailyDone, today } from './daily'
import { percent } from '../question/results'

interface Group {
  name: string
  signature: string
  isReminded: boolean
  members: number[]
}

/** All three practise in one group; one of them is the sample student. */
const groups = perWorld((): Group[] => [
  {
    name: '夜班也要上岸',
    signature: '每天五题，一个都不能少！',
    isReminded: false,
    members: [student, people[1]!.id, people[3]!.id],
  },
])

const groupOf = (call: Call, { id }: Account) =>
  groups(call.world).find(({ members }) => members.includes(id))

function requiredGroup(call: Call): Group {
  const group = groupOf(call, userOf(call))
  if (!group) throw new Refuse('您还没有加入小组')
  return group
}

/** How many daily questions a member has done. For the caller, today's work is added to the sample's number. */
function doneBy(call: Call, member: number): number {
  const before = 40 + ((member * 29) % 160)
  return before + (member === userOf(call).id ? dailyDone(call) : 0)
}

/** How many members have practised today: one always has, and the caller may have. */
const doneToday = (call: Call, { members }: Group) =>
  Math.min(members.length, dailyDone(call, today()) ? 2 : 1)

function memberRows(call: Call, { members }: Group) {
  const user = userOf(call)
  return members
    .map(id => {
      const { nickname, avatar } = people.find(known => known.id === id) ?? user
      return {
        id,
        member_id: id,
        nickname: nickname ?? '',
        avatar: avatar || '/service/media/avatar-1.png',
        unit_school: id === user.id ? '' : '市第一人民医院',
        done_num: doneBy(call, id),
      }
    })
    .sort((a, b) => b.done_num - a.done_num)
}

const doneTogether = (call: Call, group: Group) =>
  group.members.reduce((sum, member) => sum + doneBy(call, member), 0)

function medalsOf(call: Call, group: Group) {
  const done = doneTogether(call, group)
  return [
    {
      id: 1,
      icon: '/static/group/rank1.png',
      name: '同行者',
      remark: '小组成员达到3人',
      status: 1,
      un_desc: '',
      un_value: 3,
      value: 3,
      get_time: '2026-11-20 21:06',
    },
    {
      id: 2,
      icon: '/static/group/rank1.png',
      name: '千题小组',
      remark: '小组累计做题1000道',
      status: 0,
      un_desc: `还差${1000 - done}题`,
      un_value: done,
      value: 1000,
      get_time: '',
    },
  ]
}

const group_desc = `
  <p>1. 每组最多10人，人数越多，小组等级越高。</p>
  <p>2. 组员完成每日一练后，题数计入日榜和周榜。</p>`

get('index', 'group/index', call => {
  const user = userOf(call)
  const group = groupOf(call, user)
  if (!group) return { group: [], lists: [], medals: [] }
  const lists = memberRows(call, group)
  const num = lists.length
  return {
    group: {
      name: group.name,
      signature: group.signature,
      edit_status: 1,
      level: 2,
      num,
      next_level_num: 5,
      next_level_gap: 5 - num,
      total_done_num: doneTogether(call, group),
      day_rate: percent(doneToday(call, group), num),
      remind_status: group.isReminded ? 1 : 0,
      undone_num: num - doneToday(call, group),
      group_desc,
    },
    lists,
    medals: medalsOf(call, group),
  }
})

const names = ['白衣战队', '一次过联盟', '内科小分队', '晚安做题组', '', '护考冲冲冲', '三班倒自习室']

/** The ranking of the day (type 1) or of the week (type 2). */
const board = (type: number) =>
  Array.from({ length: 25 }, (_, n) => ({
    id: n + 1,
    name: names[n % names.length] && `${names[n % names.length]}${n + 1}`,
    avatars: people.slice(n % 8, (n % 8) + 1 + (n % 5)).map(({ avatar }) => avatar),
    medal_num: n % 4,
    num: 1 + (n % 5),
    done_num: (type === 2 ? 2400 : 360) - n * 13,
  }))

get('index', 'group/board', call => {
  const user = userOf(call)
  const group = groupOf(call, user)
  const type = call.number('type', 1)
  const all = board(type)
  const { rows: lists, total_page } = paged(call, all)
  // The numbers of the week are larger than those of the day.
  const done_num = type === 2 ? 360 + dailyDone(call) : 45 + dailyDone(call, today())
  const mine = group && {
    name: group.name,
    avatars: [],
    medal_num: 1,
    num: group.members.length,
    done_num,
    rank_num: all.filter(other => other.done_num > done_num).length + 1,
  }
  return { mine: mine ?? null, lists, total_page }
})

get('index', 'group/medal_info', call => {
  const info = medalsOf(call, requiredGroup(call)).find(({ id }) => id === call.number('id'))
  if (!info) throw new Refuse('勋章不存在')
  return { info }
})

post('index', 'group/remind', call => {
  requiredGroup(call).isReminded = true
  return new Done('已提醒小组成员')
})

post('index', 'group/edit', call => {
  const group = requiredGroup(call)
  const [name, signature] = [call.text('name').trim(), call.text('signature').trim()]
  if (!name || name.length > 10) throw new Refuse('小组名应为1-10个字')
  if (signature.length > 22) throw new Refuse('宣言不超过22个字')
  Object.assign(group, { name, signature })
  return new Done('保存成功')
})

get('index', 'group/quit', call => {
  requiredGroup(call)
  return { day: 38, done_num: doneBy(call, userOf(call).id) }
})

post('index', 'group/quit', call => {
  const { members } = requiredGroup(call)
  members.splice(members.indexOf(userOf(call).id), 1)
  return new Done('已退出小组')
})
