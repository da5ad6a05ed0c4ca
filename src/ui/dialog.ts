import { events } from '@/phone/events'
import { navigateTo } from '@/phone/pages'

export type DialogAnswer = 'confirm' | 'cancel' | 'mask'

declare module '@/phone/events' {
  interface GlobalEvents {
    /** What the person answered to the dialog page. */
    mexa_common_dialog: DialogAnswer
  }
}

/** The callbacks of the latest dialog. Those of an earlier one that was closed without an answer are dropped. */
let waiting: Partial<Record<DialogAnswer, () => void>> = {}

events.on('mexa_common_dialog', answer => {
  const run = waiting[answer]
  waiting = {}
  run?.()
})

/**
 * Questions on a page of their own, as older pages ask them; newer ones have `modal`, or `AskDialog` for what stays open
 * until it is done. Both return at once; the callbacks run when the dialog is closed.
 */
export const dialog = {
  alert(title: string, content: string, onConfirm?: () => void, confirmText?: string): void {
    waiting = { confirm: onConfirm }
    navigateTo('components/dialog/dialog', { type: 'alert', title, content, confirmText })
  },

  confirm(
    title: string,
    content: string,
    onConfirm?: () => void,
    onCancel?: () => void,
    confirmText?: string,
    cancelText?: string,
  ): void {
    waiting = { confirm: onConfirm, cancel: onCancel }
    navigateTo('components/dialog/dialog', { type: 'confirm', title, content, confirmText, cancelText })
  },
}
