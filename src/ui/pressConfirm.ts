/** For a form in a dialog of Vant: the keyboard's Enter key presses the dialog's button. */
export const pressConfirm = ({ target }: Event) =>
  (target as Element).closest('.van-dialog')!.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
