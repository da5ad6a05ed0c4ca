import { computed } from 'vue'
import { usePage } from '@/phone/pages'
import { briefly, isDone } from '@/request'
import { oneMore, sendOnce } from '@/store/sendOnce'
import { checkForm, contactRule, filledRule } from '@/ui/form/formCheck'
import { formFor } from '@/ui/form/formFor'
import { saying } from '@/ui/form/saying'
import { useLoaded } from '@/ui/useLoaded'
import { idOf } from '@/utils/idOf'
import { kinds, type ReportKind } from './kinds'
import type { TypeChoice } from './types'

/** The report that the person is writing. `arrived` runs when the service has it. */
export function useReport(arrived: (kind: ReportKind) => void) {
  const page = usePage()
  const form = formFor('report', ['content', 'mobile'], { pictures: 4 })
  const kindTitle = page.choice('typeText')
  const kind = computed<ReportKind>(() => kinds.find(({ title }) => title === kindTitle.value) ?? kinds[0])
  const types = kinds.map(({ types }) => useLoaded(types))
  for (const list of types) void list.load()
  const typesOf = (of: ReportKind) => types[kinds.indexOf(of)]!
  const typeId = page.choice('typeId')
  /** The chosen type. Each kind has its own. */
  const type = computed({
    get: () => typesOf(kind.value).data.value?.find(({ id }) => id === idOf(typeId.value)),
    set: (chosen: TypeChoice | undefined) => (typeId.value = String(chosen?.id ?? '')),
  })

  return {
    form,
    kind,
    type,
    typesOf,

    chooseKind(chosen: ReportKind): void {
      if (chosen !== kind.value) type.value = undefined
      kindTitle.value = chosen.title
    },

    async submit(): Promise<void> {
      const [{ typeName, title, list, send }, { id = 0 } = {}] = [kind.value, type.value]
      form.filled.content = form.filled.content.trim()
      const rules = [
        filledRule('content', '请输入问题描述'),
        contactRule,
        filledRule('type', `请选择${typeName}`),
      ]
      if (!checkForm({ ...form.filled, type: id ? String(id) : '' }, rules, 2000)) return
      const sent = kind.value
      const hasArrived = await form.send(async (filled, pictures) => {
        const file = () => send(id, { ...filled, images: pictures.join(',') })
        const look = oneMore(() => list(1, briefly), saying(filled.content))
        return isDone(await sendOnce(`report ${title} ${filled.content}`, look, file))
      })
      if (!hasArrived) return
      type.value = undefined
      arrived(sent)
    },
  }
}

export type ReportForm = ReturnType<typeof useReport>
