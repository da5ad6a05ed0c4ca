import type { ImContent, ImGroupTip } from '@/phone/outside/messaging'
import { knowledge } from '../../data/knowledge'
import type { Group } from './chats'
import { assistant, classMembers, robot, system } from './people'

/** From 8001 on. */
const classes = [
  '护士资格冲刺1班',
  '学习资料分享群',
  '护士资格冲刺2班',
  '护士资格夜班同学专属晚间班',
  '初级护师精讲班',
  '初级护师刷题班',
  '主管护师精讲班',
  '主管护师刷题班',
  '基础护理学打卡群',
  '内科护理学打卡群',
  '外科护理学打卡群',
  '妇产科护理学打卡群',
  '儿科护理学打卡群',
  '用药护理计算题群',
  '实践能力案例群',
  '实操视频点评群',
  '督学1班',
  '督学2班',
  '模考讲评群',
  '考前心理支持群',
  '往届学员经验群',
]

/** Whoever watches a live class joins its chat. Some are there already. */
const liveRooms = ['9001', '9003', '9004', '9005', '9006', '9013']

/** The groups as they are at the second `now`. */
export function sampleGroups(now: number): Group[] {
  const group = (
    groupID: string,
    name: string,
    members = classMembers.slice(0, 4),
    given: Partial<Group> = {},
  ): Group => ({
    groupID,
    name,
    avatar: '',
    introduction: '',
    notification: '',
    muteAllMembers: false,
    members: new Map(
      members.map(([userID, role, nameCard = ''], place) => {
        const joinTime = now - (members.length - place) * 3600 - 90 * 86_400
        return [userID, { role, nameCard, joinTime, muteUntil: 0 }]
      }),
    ),
    ...given,
  })
  const known: Record<string, [members: typeof classMembers, given?: Partial<Group>]> = {
    8001: [classMembers, { notification: '每周三、周五晚八点直播，请带上错题。' }],
    // The teacher came last.
    8002: [[...classMembers].reverse(), { introduction: '思维导图、考点和录音都在群文件里' }],
  }
  return [
    ...classes.map((name, place) => {
      const id = String(8001 + place)
      const [members, given] = known[id] ?? []
      return group(id, name, members, { kind: 'class', ...given })
    }),
    group('8101', '已结课：2026届冲刺班', undefined, { kind: 'dissolved' }),
    group('live9002', '用药护理直播间'),
    ...liveRooms.map(id =>
      group(id, '直播间', [['1003', 'Owner'], ...classMembers.slice(4)], { kind: 'passing' }),
    ),
  ]
}

/** Muted conversations, and pinned ones. Each entry is a user and a chat. */
export const quiet = new Set(['1001 GROUP8002'])
export const pinned = new Set(['1001 8003', '1003 8001'])

type SampleMessage = ImContent & { minutesAgo: number; from: string; to: string }

const said = <C extends ImContent>(minutesAgo: number, from: string, to: string, content: C) => ({
  minutesAgo,
  from,
  to,
  ...content,
})
const text = (minutesAgo: number, from: string, to: string, text: string, atUserList?: string[]) =>
  said(minutesAgo, from, to, { type: 'TIMTextElem', payload: { text, atUserList } })

const day = 24 * 60

const chen = { userID: '2001', nick: '陈晓', nameCard: '' }
const happened: ImGroupTip[] = [
  { operationType: 1, memberList: [chen, { userID: '2008', nick: 'Amy', nameCard: '儿科Amy' }] },
  { operationType: 2, operatorID: '2026' },
  { operationType: 3, userIDList: ['2027'] },
  { operationType: 4, memberList: [chen] },
  { operationType: 5, memberList: [chen] },
  { operationType: 6, newGroupProfile: { introduction: '思维导图、考点和录音都在群文件里' } },
  { operationType: 6, newGroupProfile: { groupName: '学习资料分享群' } },
  { operationType: 6, newGroupProfile: { muteAllMembers: true } },
  { operationType: 6, newGroupProfile: { muteAllMembers: false } },
  { operationType: 7, groupProfile: { to: '2003' } },
  { operationType: 20, groupProfile: { to: '2003' } },
]

/** One of everything that can stand in a group. */
const ofEachKind: ImContent[] = [
  ...happened.map(payload => ({ type: 'TIMGroupTipElem' as const, payload })),
  { type: 'GroupSystemNoticePayload', payload: { operationType: 9, memberList: [chen] } },
  { type: 'GroupSystemNoticePayload', payload: { operationType: 10, memberList: [chen] } },
  { type: 'TIMCustomElem', payload: {} },
  { type: 'TIMImageElem', payload: { imageInfoArray: [{ imageUrl: '/service/media/mind-map.png' }] } },
  {
    type: 'TIMVideoFileElem',
    payload: { remoteVideoUrl: '/service/media/lesson.mp4', snapshotUrl: '/service/media/cover-2.png' },
  },
  { type: 'TIMSoundElem', payload: { remoteAudioUrl: '/static/kvpo-tip.mp3', second: 1 } },
  { type: 'TIMFileElem', payload: { fileUrl: '/service/media/handout.pdf', fileName: '无菌技术讲义.pdf' } },
  {
    type: 'TIMTextElem',
    payload: { text: 'kvpofile$!&基础护理学思维导图.pdf$!&/service/media/handout.pdf' },
  },
]

/** The oldest first. */
export const sampleMessages: SampleMessage[] = [
  ...Array.from({ length: 30 }, (_, n) =>
    text(
      (40 - n) * day,
      String(2001 + (n % 25)),
      '8002',
      `第${n + 1}天打卡：${knowledge[n % knowledge.length]![0]}`,
    ),
  ),
  ...ofEachKind.map((content, n) => said(9 * day - n * 5, n % 2 ? '2002' : '1003', '8002', content)),

  ...classes
    .slice(2, 9)
    .map((_, n) => text((30 - n) * day, '1003', String(8003 + n), '课表和资料都在群文件里')),
  text(20 * day, '1003', '8101', '恭喜大家通过考试，本群月底解散'),
  text(19 * day, '1003', 'live9002', '直播七点开始'),
  text(18 * day, robot, '1001', '您好，请问有什么可以帮您？'),
  text(17 * day, '2003', '1001', '你那本真题还在吗？想借来看看'),
  text(16 * day, '2004', '1001', '要加班长的话找她：toid=2001'),
  text(15 * day, '2008', '1001', 'Good luck!'),
  text(14 * day, '2010', '1001', '交班啦，晚上群里见'),
  text(13 * day, '2016', '1001', '一起冲 <80分> & 更高！'),
  text(12 * day, '2023', '1001', '火锅约不约？考完那天晚上，老地方，我已经把位子订好了，六个人'),
  text(11 * day, '2028', '1001', '在吗'),
  text(10 * day, '1004', '1003', '老师，我的错题太多了，从哪里开始？'),

  text(5000, '2001', '1001', '儿科那一章你做完了吗？'),
  text(4990, '1001', '2001', '还差两节，周末一起对答案吧'),
  text(3000, '1003', '8001', '欢迎大家加入冲刺班，课表在群公告里'),
  text(1290, '1003', '8002', '内科护理高频考点，建议打印'),
  said(600, system, '1001', {
    type: 'GroupSystemNoticePayload',
    payload: { operationType: 2, groupProfile: { name: '护士资格冲刺1班' } },
  }),
  text(95, assistant, '1001', '标题:您的提问有新的回答~|~问题:发生空气栓塞时应取什么卧位？~|~时间:今天'),
  text(42, '2001', '8001', '今晚的直播是几点？'),
  text(40, '1003', '8001', '@林小雨 今晚八点，记得带上错题', ['1001']),
  text(12, '1003', '1001', '你上次模考的用药护理错得比较多'),
  text(11, '1003', '1001', '先把第三章的错题重做一遍，有不懂的问我'),
].sort((a, b) => b.minutesAgo - a.minutesAgo)

/** Minutes after which a sample message counts as read. */
export const longAgo = day
