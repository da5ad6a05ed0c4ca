import { storage } from '@/phone/storage'
import { idOf } from '@/utils/idOf'

/** The questions that a person has to train after an exam. */
interface WrongIds {
  exam_id: number
  error_ids: number[]
}

declare module '@/phone/storage' {
  interface StoredValues {
    error_ids: WrongIds[]
  }
}

/** A training on questions similar to those answered wrongly. */
export interface TrainingRecord {
  /** In milliseconds. */
  time: number
  exams: { id: number; answer: string; error: boolean }[]
}

export const scoreOf = ({ exams }: TrainingRecord) => exams.filter(({ error }) => !error).length

/** Earlier versions of the app kept ids as they had come, as number or text. */
const allWrongIds = (): WrongIds[] =>
  (storage.get('error_ids') ?? []).map(({ exam_id, error_ids }) => ({
    exam_id: idOf(exam_id),
    error_ids: error_ids.map(id => idOf(id)),
  }))

/** What follows an exam of a chapter on this phone: the questions still to be trained, and the trainings so far. */
export function trainingsAfter(exam: { chapter_id: number; course_id: number; exam_id: number }) {
  const key = `${exam.chapter_id}_${exam.course_id}_${exam.exam_id}`
  const records = () => (storage.get<string>(key) ?? []) as TrainingRecord[]
  const wrongIds = () => allWrongIds().find(({ exam_id }) => exam_id === exam.exam_id)?.error_ids

  function setWrongIds(error_ids: number[]): void {
    const others = allWrongIds()
    const at = others.findIndex(({ exam_id }) => exam_id === exam.exam_id)
    others.splice(at < 0 ? others.length : at, 1, { exam_id: exam.exam_id, error_ids })
    storage.set('error_ids', others)
  }

  return {
    /** Oldest first. */
    get records(): TrainingRecord[] {
      return records()
    },
    get wrongIds(): readonly number[] {
      return wrongIds() ?? []
    },

    /** Begins the list of what is to be trained. Without wrong answers a list that is there already stays. */
    begin(ids: number[]): void {
      if (ids.length || !wrongIds()) setWrongIds(ids)
    },

    /** Keeps a training. `learned` are the questions of the exam that needn't be trained any more. */
    add(record: TrainingRecord, learned: readonly number[]): void {
      const left = [...(wrongIds() ?? [])]
      for (const id of learned) {
        const at = left.indexOf(id)
        if (at >= 0) left.splice(at, 1)
      }
      if (learned.length) setWrongIds(left)
      storage.set<string>(key, [...records(), record])
    },

    /** A new exam has had no trainings yet. */
    clear: () => storage.remove(key),
  }
}
