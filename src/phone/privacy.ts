import { device, restartApp } from './device'
import { modal } from './overlays'
import { storage } from './storage'

declare module './storage' {
  interface StoredValues {
    /** The person did not agree when Android asked them, before the app's very first start. */
    privacyDeclined: boolean
  }
}

/** Android lets a person look around without having agreed to the privacy terms; an iPhone has no such question. */
export function privacyAgreed(): boolean {
  return device.platform === 'ios' || !storage.get('privacyDeclined')
}

/** A browser does not ask, so a person at a desk says by this that they declined. */
export function declinePrivacy(): void {
  storage.set('privacyDeclined', true)
  restartApp()
}

/** For what needs the person's agreement. Without it the phone asks them, and the answer here is no: agreeing restarts the app. */
export async function isAgreePrivacy(): Promise<boolean> {
  if (privacyAgreed()) return true
  void askForPrivacy()
  return false
}

async function askForPrivacy(): Promise<void> {
  const agreed = await modal({
    title: '用户协议和隐私政策',
    content: '为了给您提供完整的服务，请您阅读并同意《用户协议》和《隐私政策》。',
    confirmText: '同意',
    cancelText: '暂不同意',
  })
  if (!agreed) return
  storage.remove('privacyDeclined')
  restartApp()
}
