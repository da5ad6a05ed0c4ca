import { modal } from '@/phone/overlays'
import { navigateTo, type Page } from '@/phone/pages'

/** Leads an account without a phone number to where it gets one. `then` is what can be done only with a number. */
export async function askForMobile(page: Page, then: string): Promise<void> {
  const completes = await modal({
    title: '完善信息提醒',
    content: `您还没有绑定手机号，请完善信息后再${then}。`,
    confirmText: '前往完善',
  })
  if (completes && page.onTop) navigateTo('pages2/userinfo/userinfo')
}
