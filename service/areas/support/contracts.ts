import type {
  Applicant,
  Application,
  Contract,
  ContractsReply,
  Identity,
} from '@/areas/support/contracts/types'
import { timeFormat } from '@/utils/dates'
import { get, paged, perWorld, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { sendCode, useCode } from '../account/signIn'

type Role = 'staff' | 'student'
const types = { staff: 1, student: 2 }

interface Registered extends Applicant {
  role: Role
  /** Once its page has asked how the review stands, the review is done. */
  wasAsked?: boolean
}
const registered = perWorld<Map<number, Registered>>(() => new Map())

get('contract/mobile', 'contract/index', (call): { info?: Identity } => {
  const known = registered(call.world).get(userOf(call).id)
  return { info: known && { type: types[known.role], status: known.status } }
})

post('contract/mobile', 'contract/password', call => {
  userOf(call)
  if (call.required('password') !== '123456') throw new Refuse('认证密码错误')
})

post('contract/mobile', 'contract/sms_action', call => {
  userOf(call)
  sendCode(call)
})

function review(known: Registered): void {
  if (known.wasAsked && Number(known.status) === 0)
    Object.assign(
      known,
      known.id_card?.endsWith('0') ? { status: 1, verify_reason: '身份证号与姓名不符' } : { status: 2 },
    )
  known.wasAsked = true
}

for (const role of ['staff', 'student'] as const) {
  get('contract/mobile', `contract/${role}`, (call): { info?: Applicant } => {
    const known = registered(call.world).get(userOf(call).id)
    if (known?.role !== role) return {}
    review(known)
    const { username, id_card, mobile, status, verify_reason } = known
    return { info: { username, id_card, mobile, status, verify_reason } }
  })

  post('contract/mobile', `contract/${role}`, call => {
    const { id } = userOf(call)
    const field = (name: keyof Application) => call.required(name).trim()
    const [username, id_card, mobile] = [field('username'), field('id_card'), field('mobile')]
    if (!/^\d{17}[\dXx]$/.test(id_card)) throw new Refuse('身份证号码应为18位')
    useCode(call, mobile)
    registered(call.world).set(id, { role, username, id_card, mobile, status: 0 })
  })
}

const students = ['林小雨', '许知行', '何安然', '陈思齐', '周子墨', '吴佳怡']
const classes = ['2026护士执业资格私塾班', '主管护师全程班', '初级护师冲刺班（含面授两天与考前模拟）']

/** Newest first, of every state in turn. Each has the dates of the states before it, too. */
const contracts: Contract[] = Array.from({ length: 11 }, (_, index) => {
  const status = index % 5
  const date = (state: number) =>
    state > status ? '' : timeFormat(Date.now() / 1000 - (index * 9 - state) * 86_400, 'yyyy-MM-dd')
  return {
    id: 900 + index,
    classes_name: classes[index % 3]!,
    contract_no: `QL2026${1211 - index}`,
    username: students[index % 6]!,
    mobile: `1380000${1000 + index * 37}`,
    status,
    ...{ create_time: date(0), first_time: date(1), sign_time: date(2) },
    ...{ second_time: date(3), invalid_time: date(4) },
  }
})

function reply(call: Call, all: Contract[]): ContractsReply {
  const { id, nickname = '', avatar = '', mobile } = userOf(call)
  const type = call.number('type', -1)
  const { rows: lists, total_page } = paged(
    call,
    all.filter(({ status }) => type < 0 || status === type),
  )
  const username = registered(call.world).get(id)?.username ?? nickname
  return { info: { avatar, username, mobile }, lists, total_page }
}

get('contract/mobile', 'contract/staff_list', call => {
  const keyword = call.text('keyword')
  /** What stands on a contract is found, its labels too. */
  const texts = ({ classes_name, contract_no, username, mobile }: Contract) => [
    classes_name,
    `NO：${contract_no}`,
    `乙方：${username}`,
    mobile,
  ]
  return reply(
    call,
    contracts.filter(contract => texts(contract).some(text => text.includes(keyword))),
  )
})

/** Students see theirs once it has been looked over, with the name of the teacher in charge. */
get('contract/mobile', 'contract/student_list', call => {
  const mine = contracts.filter(({ status }) => status !== 0)
  return reply(
    call,
    mine.map(contract => ({ ...contract, username: '周老师', mobile: '13800000003' })),
  )
})
