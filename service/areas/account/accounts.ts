import type { LoginUser } from '@/store/session'
import { Call, perWorld, post, Refuse, type World } from '../../core'

/** What the service knows of a user. At sign-in the app gets all of it but `password`, `signedIn` and `uuid`. */
export interface Account extends LoginUser {
  id: number
  mobile: string
  password: string
  /** When the newest token was given out; older ones are no longer accepted. */
  signedIn: number
  /** The phone it signed in from last. */
  uuid: string
}

function makeAccount(given: Partial<Account>): Account {
  return {
    id: Date.now(),
    mobile: '',
    password: '',
    signedIn: 0,
    uuid: '',
    nickname: '新同学',
    avatar: '',
    tourist: 0,
    basic_type: '',
    svip: 0,
    teacher: 0,
    /** Only an account with one takes part in the messaging. */
    im_account: '',
    plat_form: 'app',
    ...given,
  }
}

/** The sample student, who has done a little of everything. */
export const student = 1001

const sampleAccounts: Partial<Account>[] = [
  { id: student, mobile: '13800000001', nickname: '林小雨', im_account: '1001', basic_type: 11 },
  { id: 1002, mobile: '13800000002', nickname: '新同学' },
  {
    ...{ id: 1003, mobile: '13800000003', nickname: '周老师', avatar: '/service/media/avatar-1.png' },
    ...{ im_account: '1003', basic_type: 11, teacher: 1 },
  },
  { id: 1004, mobile: '13800000004', nickname: '许知行', im_account: '1004', basic_type: 11 },
  { id: 1005, mobile: '13800000005', nickname: '何安然', basic_type: 11, plat_form: 'tiktok' },
]

export const accounts = perWorld(() =>
  sampleAccounts.map(given => makeAccount({ password: '123456', ...given })),
)

export function addAccount(world: World, given: Partial<Account>): Account {
  const added = makeAccount(given)
  accounts(world).push(added)
  return added
}

/** A number belongs to one account. Its owner may send it again, because the first reply was lost. */
export function bindMobile(call: Call, mobile: string, refusal = '该手机号已绑定其他账号'): void {
  const account = userOf(call)
  if (accounts(call.world).some(other => other.mobile === mobile && other !== account))
    throw new Refuse(refusal)
  account.mobile = mobile
}

/** The signed-in user of a call; without one the call is refused, and the app's session ends. */
export function userOf(call: Call): Account {
  const account = accountOfToken(call.world, call.token)
  if (!account) throw new Refuse('请先登录', 201)
  return account
}

/**
 * A token names its account and the moment of the sign-in. So it outlives a restart of the service, and a test may
 * start signed in with a token of its own making, such as "1001-1".
 */
export function accountOfToken(world: World, token = ''): Account | undefined {
  const [, id, signedIn] = /^(\d+)-(\d+)$/.exec(token) ?? []
  const account = accounts(world).find(known => String(known.id) === id)
  return account && Number(signedIn) >= account.signedIn ? account : undefined
}

/** A call in a user's name, for what the service does by itself. */
export const callAs = (world: World, id: number) =>
  new Call(world, {}, `${id}-${Number.MAX_SAFE_INTEGER}`, new Headers())

/** Signs an account in, and returns what the app keeps. The account is signed out on its other phones. */
export function signIn(account: Account, uuid = account.uuid): LoginUser {
  account.signedIn = Math.max(Date.now(), account.signedIn + 1)
  account.uuid = uuid
  return loginOf(account, `${account.id}-${account.signedIn}`)
}

/** What the app keeps of an account's user. */
export function loginOf(
  { password, signedIn, uuid, ...user }: Account,
  token: string | undefined,
): LoginUser {
  return { ...user, token }
}

/** The app reports its failures here; whoever runs the service reads them in the terminal. */
post('index', 'debug/log', call => console.warn(call.required('record')))
