import type { ImGroupMember, ImGroupProfile, ImUserProfile } from '@/phone/outside/messaging'
import type { Message } from './chats'

/** Sends the service's own notices. */
export const system = '@TIM#SYSTEM'
/** Answers questions; its messages have a form of their own. */
const assistant = '185650'

/** Who writes without having an account. */
export const contacts: ImUserProfile[] = [
  { userID: assistant, nick: '答疑助手', avatar: '' },
  { userID: '2001', nick: '陈晓', avatar: '' },
]

export interface Group extends ImGroupProfile {
  /** The members' ids with what each one is. */
  members: Record<string, ImGroupMember['role']>
  /** Nobody keeps it among their conversations. */
  isPassing?: boolean
}

const roles: Group['members'] = { 1003: 'Owner', 2001: 'Admin', 1001: 'Member' }

export const groups: Group[] = [
  { groupID: '8001', name: '护士资格冲刺1班', avatar: '', muteAllMembers: false, members: roles },
  { groupID: '8002', name: '学习资料分享群', avatar: '', muteAllMembers: false, members: roles },
  // Who watches a live class joins its chat.
  ...['9001', '9003', '9004', '9005', '9006', '9013'].map((groupID): Group => ({
    groupID,
    name: '直播间',
    avatar: '',
    muteAllMembers: false,
    members: { 1003: 'Owner' },
    isPassing: true,
  })),
]

/** Conversations whose new messages a user does not want to hear of. */
export const muted = new Set(['1001 GROUP8002'])

type SampleMessage = Pick<Message, 'from' | 'to'> & Partial<Message> & { minutesAgo: number; text?: string }

/** The oldest first. */
export const messages: SampleMessage[] = [
  { minutesAgo: 5000, from: '2001', to: '1001', text: '儿科那一章你做完了吗？' },
  { minutesAgo: 4990, from: '1001', to: '2001', text: '还差两节，周末一起对答案吧' },
  { minutesAgo: 3000, from: '1003', to: '8001', text: '欢迎大家加入冲刺班，课表在群公告里' },
  { minutesAgo: 1300, from: '2001', to: '8002', text: '基础护理学思维导图.pdf' },
  { minutesAgo: 1290, from: '1003', to: '8002', text: '内科护理高频考点，建议打印' },
  {
    minutesAgo: 600,
    from: system,
    to: '1001',
    type: 'GroupSystemNoticePayload',
    payload: { operationType: 2, groupProfile: { name: '护士资格冲刺1班' } },
  },
  {
    minutesAgo: 95,
    from: assistant,
    to: '1001',
    text: '标题:您的提问有新的回答~|~问题:发生空气栓塞时应取什么卧位？~|~时间:今天',
  },
  { minutesAgo: 42, from: '2001', to: '8001', text: '今晚的直播是几点？' },
  {
    minutesAgo: 40,
    from: '1003',
    to: '8001',
    payload: { text: '@林小雨 今晚八点，记得带上错题', atUserList: ['1001'] },
  },
  { minutesAgo: 12, from: '1003', to: '1001', text: '你上次模考的用药护理错得比较多' },
  { minutesAgo: 11, from: '1003', to: '1001', text: '先把第三章的错题重做一遍，有不懂的问我' },
]
