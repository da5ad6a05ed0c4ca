import { reactive } from 'vue'

interface Toast {
  text: string
  mask: boolean
  icon: 'none' | 'success' | 'error'
}
interface ModalText {
  title?: string
  content?: string
  cancelText?: string
  confirmText?: string
  /** False for a modal that can only be confirmed. */
  showCancel?: boolean
  /** Confirming it does something. The phone's back key then means no, also where there is no button for that. */
  sends?: boolean
  /** It waits for one of its buttons: neither the phone's back key nor another page closes it. */
  stays?: boolean
  /** The button that catches the eye: cancelling, where confirming costs something. */
  accent?: 'confirm' | 'cancel'
}
interface Modal extends ModalText {
  id: number
  answer(confirmed: boolean): void
}
interface Sheet {
  title?: string
  items: readonly string[]
  pick(index: number): void
}

/** What lies over every page: one toast, one loading indicator, the modals, one action sheet. */
export const overlays = reactive({
  toast: undefined as Toast | undefined,
  loading: undefined as { title: string } | undefined,
  modals: [] as Modal[],
  sheet: undefined as Sheet | undefined,
  told: undefined as { text: string; number: number } | undefined,
})

let toastTimer = 0
let toldTimer = 0
let textsTold = 0
let modalsShown = 0

/** Says something that others see, such as whether an answer was right, to people who hear the screen read out. */
export function tell(text: string): void {
  clearTimeout(toldTimer)
  overlays.told = { text, number: ++textsTold }
  toldTimer = window.setTimeout(() => (overlays.told = undefined), 5000)
}

/** Shows a short text. A new toast replaces the one before; a service that has nothing to say shows none. */
export function toast(
  text: string,
  durationMs = 1500,
  { mask = false, icon = 'none' }: Partial<Omit<Toast, 'text'>> = {},
) {
  if (!text) return
  clearTimeout(toastTimer)
  overlays.toast = { text, mask, icon }
  tell(text)
  toastTimer = window.setTimeout(hideToast, durationMs)
}

export function hideToast(): void {
  clearTimeout(toastTimer)
  overlays.toast = undefined
}

/** Lets nothing be tapped until `hideLoading`: for what ends on another page, or with a restart. */
export function showLoading(title: string): void {
  hideToast()
  overlays.loading = { title }
  tell(title)
}

export function hideLoading(): void {
  overlays.loading = undefined
}

/** Asks or tells something in the middle of the screen. Answers whether it was confirmed. */
export function modal(text: ModalText): Promise<boolean> {
  return new Promise(answered => {
    const id = ++modalsShown
    overlays.modals.push({
      ...text,
      id,
      answer(confirmed) {
        overlays.modals = overlays.modals.filter(open => open.id !== id)
        answered(confirmed)
      },
    })
  })
}

/** Lets the person pick one of a few lines. Answers its index, or -1 for none. */
export function actionSheet(items: readonly string[], title?: string): Promise<number> {
  return new Promise(picked => {
    overlays.sheet?.pick(-1)
    overlays.sheet = {
      title,
      items,
      pick(index) {
        overlays.sheet = undefined
        picked(index)
      },
    }
  })
}

/** Whether a modal or an action sheet waits for the person. */
export function asksSomething(): boolean {
  return overlays.sheet !== undefined || overlays.modals.length > 0
}

/** What the phone's back key does to them: it answers no, or confirms what can only be read. */
export function cancelQuestion(): void {
  const modal = overlays.modals.at(-1)
  if (!modal) overlays.sheet?.pick(-1)
  else if (!modal.stays) modal.answer(modal.showCancel === false && !modal.sends)
}

/** Called where a page opens that the person has not asked for: what was asked on the one before counts as refused. */
export function dropQuestions(): void {
  overlays.sheet?.pick(-1)
  for (const modal of [...overlays.modals]) if (!modal.stays) modal.answer(false)
}
