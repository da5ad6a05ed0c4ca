import type { ImGroupMember, ImUserProfile } from '@/phone/outside/messaging'

/** Sends the service's own notices. */
export const system = '@TIM#SYSTEM'
/** Answers questions; its messages have a form of their own. */
export const assistant = '185650'
export const robot = '@RBT#0001'

/** From 2001 on. Names as people write them: some begin with a digit or a sign, one has none. */
const classmates: [nick: string, nameCard?: string, selfSignature?: string][] = [
  ['陈晓', '', '早起背一页，考场多一分'],
  ['赵一鸣', '助教小赵'],
  ['曾敏'],
  ['单雨桐'],
  ['长孙悦', '', '夜班第三年，今年一定过'],
  ['乐小满'],
  ['欧阳晴'],
  ['Amy', '儿科Amy'],
  ['王思源'],
  ['3号床的护士'],
  ['李念'],
  ['bella'],
  ['刘畅'],
  ['阿吉'],
  ['孙浩然'],
  ['2027上岸'],
  ['吴倩倩'],
  ['Kevin Z.'],
  ['丁小鱼'],
  ['🌙夜班中'],
  ['高远'],
  ['何以宁'],
  ['爱吃火锅的急诊科护士长就是我本人没错了'],
  ['Lily🌸'],
  ['马骁'],
  ['_north'],
  ['重阳'],
  [''],
]

const picture = (place: number) => (place % 3 ? `/service/media/avatar-${(place % 6) + 1}.png` : '')

/** Senders that have no account. */
export const contacts: ImUserProfile[] = [
  { userID: assistant, nick: '答疑助手', avatar: '' },
  { userID: robot, nick: '机器人', avatar: '' },
  ...classmates.map(([nick, , selfSignature], place) => ({
    userID: String(2001 + place),
    nick,
    avatar: picture(place),
    selfSignature,
  })),
]

/** What a group knows of a member, beside their profile. */
export type GroupMember = Pick<ImGroupMember, 'role' | 'nameCard' | 'joinTime' | 'muteUntil'>

type Roles = [userID: string, role: GroupMember['role'], nameCard?: string][]

/** Everybody in a class, in the order in which they came. */
export const classMembers: Roles = [
  ['1003', 'Owner'],
  ['2001', 'Admin'],
  ['1001', 'Member'],
  ['1004', 'Member'],
  ...classmates
    .slice(1)
    .map<Roles[number]>(([, nameCard], place) => [
      String(2002 + place),
      place ? 'Member' : 'Admin',
      nameCard,
    ]),
]
