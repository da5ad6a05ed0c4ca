import { pause } from '@/utils/pause'
import { perWorld, type World } from '../../core'
import type { Group } from './chats'
import { deliver } from './messages'

/** What people write while a class is on air: who, after how many seconds, and the words. */
const talk: [userID: string, after: number, text: string][] = [
  ['2006', 3, '老师晚上好'],
  ['2005', 2, '刚下夜班，赶上了'],
  ['2010', 5, '声音清楚'],
  ['2007', 8, '这个点去年考过，我就错在这里'],
  ['2012', 6, '能再讲一遍吗？刚才网卡了'],
  ['2003', 9, '所以先看病人，再看仪器'],
  ['2008', 4, '记下来了'],
  ['2016', 12, '1'],
  ['2021', 2, '1'],
  ['2011', 3, '选B的同学再想想，题干问的是“首先”'],
  ['2005', 10, '原来如此！'],
  ['2014', 9, '讲义在哪里？'],
  ['2002', 5, '在课程的“讲义”里，课后也能看'],
  ['2018', 14, '这一段可以回放吗'],
  ['2024', 11, '笑死，这个口诀忘不掉了'],
  ['2009', 13, '老师慢一点，在抄'],
  ['2013', 10, '错题本又厚了一页'],
  ['2025', 12, '谢谢老师'],
]

/** The rooms in which somebody is writing. */
const busy = perWorld(() => new Set<Group>())

/**
 * Lets the others write now and then, for some minutes, after somebody has come into a live room. A journey has a world of
 * its own: nobody speaks there unasked.
 */
export async function talkIn(world: World, group: Group): Promise<void> {
  if (world.name || group.kind !== 'passing' || busy(world).has(group)) return
  busy(world).add(group)
  for (const [from, after, text] of talk) {
    await pause(after * 1000)
    const isMuted = group.muteAllMembers || group.members.get(from)!.muteUntil * 1000 > Date.now()
    if (!isMuted) deliver(world, { from, to: group.groupID, type: 'TIMTextElem', payload: { text } })
  }
  busy(world).delete(group)
}
