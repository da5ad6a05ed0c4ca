import { reactive, ref } from 'vue'
import type { Uploaded } from '@/request'
import { draft } from '@/store/drafts'
import { session, whoIsHere } from '@/store/session'
import { once } from '@/utils/once'
import { formPictures, type PictureOptions, type Pictures } from './pictures'

type Filled<Field extends string> = Record<Field, string>
type Deliver<Field extends string> = (filled: Filled<Field>, pictures: string[]) => Promise<boolean>

export interface Form<Field extends string = string> {
  /** The texts by the names of their fields. */
  readonly filled: Filled<Field>
  readonly pictures: Pictures
  /** While it is being sent, nothing in the form can be changed. */
  readonly isSending: boolean
  /**
   * Sends the form. `deliver` gets the texts and the addresses of the pictures, and answers whether they have arrived: only
   * then the form is emptied. Further calls do nothing until it is finished.
   */
  send(deliver: Deliver<Field>): Promise<boolean | undefined>
  /** Empties the form, unless it is being sent. */
  discard(): void
}

const forms = new Map<string, Form>()

/**
 * A form about one subject. The phone keeps its content until it has been sent. Each call with the same subject returns
 * the same form, even while a page that was left is still sending it.
 *
 *     const report = computed(() => formFor(`error ${ids.exam_id}`, ['label', 'content'], { pictures: 1 }))
 *     const send = () => report.value.send(async ({ label, content }, [image = '']) =>
 *       isDone(await requests.reportError(ids, { label, content, image })))
 *
 *     <textarea v-model="report.filled.content" :readonly="report.isSending"></textarea>
 *     <PicturePicker :form="report" />
 *     <van-button :loading="report.isSending" @click="send">提交</van-button>
 */
export function formFor<Field extends string>(
  subject: string,
  fields: readonly Field[],
  { pictures = 0, ...options }: { pictures?: number } & PictureOptions = {},
): Form<Field> {
  const userId = session.user?.id
  const key = `${userId} ${subject}`
  const form = forms.get(key) ?? openForm(subject, userId, fields, pictures, options)
  forms.set(key, form)
  return form as Form<Field>
}

function openForm(
  subject: string,
  userId: NonNullable<typeof session.user>['id'] | undefined,
  fields: readonly string[],
  limit: number,
  options: PictureOptions,
): Form {
  const draftOf = (part: string) => draft(`${subject} ${part}`, userId)
  const filled = reactive<object>(
    Object.fromEntries(fields.map(name => [name, draftOf(name)])),
  ) as Filled<string>
  const pictures = formPictures(draft<readonly Uploaded[]>(`${subject} pictures`, userId, []), limit, options)
  const isSending = ref(false)
  const isStillHere = whoIsHere()

  function empty(): void {
    for (const name of fields) filled[name] = ''
    pictures.clear()
  }

  return reactive<Form>({
    filled,
    pictures,
    get isSending() {
      return isSending.value
    },

    send: once(async (deliver: Deliver<string>) => {
      isSending.value = true
      try {
        const addresses = await pictures.arrived()
        // Somebody else may have signed in during a long upload.
        if (!addresses || !isStillHere()) return false
        const hasArrived = await deliver({ ...filled }, addresses)
        if (hasArrived) empty()
        return hasArrived
      } finally {
        isSending.value = false
      }
    }),

    discard(): void {
      if (!isSending.value) empty()
    },
  })
}
