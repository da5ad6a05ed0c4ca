import { api, post, type Reply } from '@/request'
import { accountRule, checkForm } from './formCheck'

/** What a code by SMS is for decides how it is asked for. */
export interface SmsCode {
  send(mobile: string): Promise<Reply<unknown>>
  /** Whether it can go to this number; if not, the person is told why. */
  accepts(mobile: string): boolean
  button: string
  /** Seconds until the next one. */
  pause: number
  counts(left: number): string
  /** The pause begins when the service has sent the code, not with the tap. */
  waits?: boolean
}

export const signInCode: SmsCode = {
  send: mobile => post(api.authorizeSmsAction, { mobile }),
  accepts: account => checkForm({ account }, [accountRule]),
  button: '获取验证码',
  pause: 60,
  counts: left => `${left}s重新获取`,
}
