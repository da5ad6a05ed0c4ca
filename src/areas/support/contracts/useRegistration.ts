import { reactive, ref, shallowRef } from 'vue'
import { toast } from '@/phone/overlays'
import { redirectTo, usePage } from '@/phone/pages'
import { failed, isDone, recordIn } from '@/request'
import { isThere, sendOnce } from '@/store/sendOnce'
import { whoIsHere } from '@/store/session'
import { showWork } from '@/ui/atWork'
import { checkForm, filledRule, type FormRule } from '@/ui/form/formCheck'
import type { SmsCode } from '@/ui/form/smsCode'
import { mobilePattern } from '@/utils/checks'
import * as requests from './requests'
import type { Applicant, Application } from './types'

const mobileRule: FormRule = { ...filledRule('mobile', '请填写正确的手机号'), pattern: mobilePattern }
const rules = [
  filledRule('username', '请填写姓名！'),
  filledRule('id_card', '请填写身份证！'),
  mobileRule,
  filledRule('code', '请填写验证码！'),
]

export const contractCode: SmsCode = {
  async send(mobile) {
    const reply = await showWork(requests.sendCode(mobile))
    if (!failed(reply)) toast('验证码已发送！')
    return reply
  },
  accepts: mobile => checkForm({ mobile }, [mobileRule]),
  button: '发送验证码',
  pauseSeconds: 120,
  counts: left => `${left}s`,
  waits: true,
}

const lists = { staff: 'pages2/contract/staff_list', student: 'pages2/contract/student_list' } as const

/** The application that is on its way, or was last. The page may have been left since. */
let sent: Promise<unknown> = Promise.resolve()

/**
 * Registers the person for contracts; somebody who is approved already is sent on to their list. Nothing is kept as a
 * draft: an identity number must not stay on the phone.
 */
export function useRegistration(role: requests.Role) {
  const page = usePage()
  /** The application that the service has, if any. */
  const applicant = shallowRef<Applicant>()
  const written = (field: 'username' | 'id_card' | 'mobile') =>
    page.choice(field, () => String(applicant.value?.[field] ?? ''))
  const form: Application = reactive({
    username: written('username'),
    id_card: written('id_card'),
    mobile: written('mobile'),
    code: '',
  })
  /** The form opens once the earlier application is loaded, which would overwrite typed text. */
  const isOpen = ref(false)
  const isSending = ref(false)

  function show(known: Applicant): void {
    applicant.value = known
    if (known.status === 2 && page.onTop) redirectTo(lists[role])
  }

  async function load(): Promise<void> {
    const reply = await requests.applicant(role)
    const known = failed(reply) ? undefined : recordIn(reply.data?.info)
    if (known) show(known)
  }

  async function begin(): Promise<void> {
    await sent // what is written before it has arrived would be taken for it
    await load()
    isOpen.value = true
  }
  void begin()

  /** Whether the service has this application, and hasn't refused it. */
  const isKnown = ({ username, id_card, mobile }: Application) =>
    isThere(
      () => requests.applicant(role),
      ({ data }) => {
        const known = data?.info
        const isSame =
          known?.username === username && known.id_card === id_card && String(known.mobile) === mobile
        return isSame && known.status !== 1
      },
    )

  /** Answers whether the application has arrived. `refused` gets the service's reason why it hasn't. */
  async function apply(refused?: (reason: string) => void): Promise<boolean> {
    if (isSending.value || !checkForm({ ...form }, rules)) return false
    isSending.value = true
    const filled = { ...form }
    const isStillHere = whoIsHere()
    const send = () => requests.apply(role, filled, !refused)
    const sending = sendOnce(`contract ${role}`, isKnown(filled), send)
    sent = sending
    const reply = await showWork(sending, '提交中...')
    isSending.value = false
    if (!isStillHere()) return false
    if (failed(reply) && reply?.msg) refused?.(reply.msg)
    if (!isDone(reply)) return false
    form.code = ''
    show({ ...filled, status: 0 })
    void load()
    return true
  }

  return { form, applicant, isOpen, isSending, apply, list: lists[role] }
}
