import { toast } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import type { Role } from './requests'
import type { Contract } from './types'

/** The states of a contract: name, colour, and the date since when it is in this state, with its label. */
export const states: Record<string, [name: string, colour: string, dated: string, date: keyof Contract]> = {
  0: ['初审中', '#FFAB58', '发起日期：', 'create_time'],
  1: ['待签署', '#FF7676', '初审日期：', 'first_time'],
  2: ['审核中', 'var(--pink)', '签署日期：', 'sign_time'],
  3: ['已生效', '#47BA2A', '生效日期：', 'second_time'],
  4: ['已失效', '#666666', '失效日期：', 'invalid_time'],
}

/** Some pages of the contract site aren't in the app yet. */
export const notOpen = () => toast('暂未开放')

interface ContractList {
  from: Role
  /** The states that have a tab. */
  tabs: readonly number[]
  /** The label of the other party. */
  who: string
  /** Opens the search page. Without it the list has a search field itself. */
  search?: () => void
  /** The text of the button at the foot. */
  button?: string
  /** The page's number for `LiveBadge`. */
  badge?: number
}

const ofTeachers = { from: 'staff', tabs: [0, 1, 2, 3, 4], who: '乙方：' } as const

export const lists: Record<'staff' | 'student' | 'found', ContractList> = {
  staff: {
    ...ofTeachers,
    search: () => void navigateTo('pages2/contract/contract_serch_staff'),
    button: '发起合同',
    badge: 12,
  },
  student: { from: 'student', tabs: [1, 2, 3, 4], who: '经办人：', search: notOpen, badge: 12 },
  found: ofTeachers,
}
