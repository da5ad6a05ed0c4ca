import { api, post, type Reply } from '@/request'
import { accountRule, checkForm } from './formCheck'

/** How a page asks for an SMS code. */
export interface SmsCode {
  send(mobile: string): Promise<Reply<unknown>>
  /** Checks the number, and tells the person what is wrong with it. */
  accepts(mobile: string): boolean
  button: string
  /** How long the button is disabled until the next code can be sent. */
  pauseSeconds: number
  counts(left: number): string
  /** The pause begins when the service has sent the code; by default with the tap. */
  waits?: boolean
}

export const signInCode: SmsCode = {
  send: mobile => post(api.authorizeSmsAction, { mobile }),
  accepts: account => checkForm({ account }, [accountRule]),
  button: '获取验证码',
  pauseSeconds: 60,
  counts: left => `${left}s重新获取`,
}
