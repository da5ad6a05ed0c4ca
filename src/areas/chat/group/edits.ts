import { ref, type Ref, type ShallowRef } from 'vue'
import { messaging, type ImGroupMember, type ImGroupProfile } from '@/phone/outside/messaging'
import { draft } from '@/store/drafts'
import { changeGroup } from './changeGroup'

/** A text of a group that can be changed. */
export interface Edit {
  title: string
  placeholder: string
  /** The highest number of characters. */
  most: number
  isLong?: boolean
  /** The toast when the service refuses the text. */
  refused?: string
  /** What was typed here last. The dialog begins with it, or else with what the group has now. */
  typed: Ref<string>
  current?: () => string
  /** Rejected with a `MessagingFailure`. */
  save(text: string): Promise<void>
}

/** The texts of a group that can be changed. A saved one is shown on the page at once. */
export function groupEdits(
  groupID: string,
  group: ShallowRef<ImGroupProfile | undefined>,
  self: ShallowRef<ImGroupMember | undefined>,
) {
  const saves = (field: 'name' | 'introduction' | 'notification') => async (text: string) => {
    await changeGroup(groupID, { [field]: text })
    group.value = { ...group.value!, [field]: text }
  }
  /** A long text is kept until it is saved, however the dialog or the page is left. */
  function longText(field: 'introduction' | 'notification') {
    const typed = draft(`${field} ${groupID}`)
    const save = async (text: string) => {
      await saves(field)(text)
      if (typed.value === text) typed.value = ''
    }
    return { isLong: true, typed, current: () => group.value?.[field] ?? '', save }
  }
  return {
    introduction: {
      title: '修改群介绍',
      placeholder: '请输入群介绍',
      most: 80,
      refused: '群介绍太长了，请重新输入',
      ...longText('introduction'),
    },
    notification: {
      title: '修改群公告',
      placeholder: '请输入群公告',
      most: 100,
      refused: '群公告太长了，请重新输入',
      ...longText('notification'),
    },
    name: {
      title: '修改群聊昵称',
      placeholder: '请输入群聊昵称',
      most: 30,
      typed: ref(''),
      save: saves('name'),
    },
    nameCard: {
      title: '设置在群昵称',
      placeholder: '请输入在群昵称',
      most: 16,
      typed: ref(''),
      async save(nameCard) {
        await messaging.setGroupMemberNameCard(groupID, nameCard)
        self.value = { ...self.value!, nameCard }
      },
    },
  } satisfies Record<string, Edit>
}
