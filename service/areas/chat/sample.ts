import type { ImContent, ImGroupMember, ImUserProfile } from '@/phone/outside/messaging'
import type { Group } from './chats'

/** Sends the service's own notices. */
export const system = '@TIM#SYSTEM'
/** Answers questions; its messages have a form of their own. */
const assistant = '185650'

/** Who writes without having an account. */
export const contacts: ImUserProfile[] = [
  { userID: assistant, nick: '答疑助手', avatar: '' },
  { userID: '2001', nick: '陈晓', avatar: '' },
]

/** What a group knows of a member, beside their profile. */
export type GroupMember = Pick<ImGroupMember, 'role' | 'nameCard' | 'joinTime' | 'muteUntil'>

type Roles = [userID: string, role: GroupMember['role'], nameCard?: string][]

const classMembers: Roles = [
  ['1003', 'Owner'],
  ['2001', 'Admin'],
  ['1001', 'Member'],
]

/** Who watches a live class joins its chat. */
const liveRooms = ['9001', '9003', '9004', '9005', '9006', '9013']

/** The groups as they are at the second `now`. */
export function sampleGroups(now: number): Group[] {
  const group = (groupID: string, name: string, roles: Roles, given: Partial<Group> = {}): Group => ({
    groupID,
    name,
    avatar: '',
    introduction: '',
    notification: '',
    muteAllMembers: false,
    members: new Map(
      roles.map(([userID, role, nameCard = ''], place) => {
        const joinTime = now - (roles.length - place) * 3600 - 90 * 86_400
        return [userID, { role, nameCard, joinTime, muteUntil: 0 }]
      }),
    ),
    ...given,
  })
  return [
    group('8001', '护士资格冲刺1班', classMembers, { notification: '每周三、周五晚八点直播，请带上错题。' }),
    group('8002', '学习资料分享群', classMembers),
    ...liveRooms.map(id => group(id, '直播间', [['1003', 'Owner']], { isPassing: true })),
  ]
}

/** Conversations whose new messages a user does not want to hear of. */
export const quiet = new Set(['1001 GROUP8002'])

type SampleMessage = ImContent & { minutesAgo: number; from: string; to: string }

const text = (minutesAgo: number, from: string, to: string, text: string, atUserList?: string[]) =>
  ({ minutesAgo, from, to, type: 'TIMTextElem', payload: { text, atUserList } }) satisfies SampleMessage

/** The oldest first. */
export const sampleMessages: SampleMessage[] = [
  text(5000, '2001', '1001', '儿科那一章你做完了吗？'),
  text(4990, '1001', '2001', '还差两节，周末一起对答案吧'),
  text(3000, '1003', '8001', '欢迎大家加入冲刺班，课表在群公告里'),
  text(1300, '2001', '8002', '基础护理学思维导图.pdf'),
  text(1290, '1003', '8002', '内科护理高频考点，建议打印'),
  {
    minutesAgo: 600,
    from: system,
    to: '1001',
    type: 'GroupSystemNoticePayload',
    payload: { operationType: 2, groupProfile: { name: '护士资格冲刺1班' } },
  },
  text(95, assistant, '1001', '标题:您的提问有新的回答~|~问题:发生空气栓塞时应取什么卧位？~|~时间:今天'),
  text(42, '2001', '8001', '今晚的直播是几点？'),
  text(40, '1003', '8001', '@林小雨 今晚八点，记得带上错题', ['1001']),
  text(12, '1003', '1001', '你上次模考的用药护理错得比较多'),
  text(11, '1003', '1001', '先把第三章的错题重做一遍，有不懂的问我'),
]

/** Minutes after which a sample message counts as read. */
export const longAgo = 24 * 60
