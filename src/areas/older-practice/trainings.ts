import type { Id } from '@/areas/question'
import { storage } from '@/phone/storage'
import { sameId } from '@/utils/sameId'

/** The questions that a person has to train after an exam. */
interface WrongIds {
  exam_id: Id
  error_ids: Id[]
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
  exams: { id: Id; answer: string; error: boolean }[]
}

export const scoreOf = ({ exams }: TrainingRecord) => exams.filter(({ error }) => !error).length

/** What follows an exam of a chapter on this phone: the questions still to be trained, and the trainings so far. */
export function trainingsAfter(exam: { chapter_id: Id; course_id: Id; exam_id: Id }) {
  const key = `${exam.chapter_id}_${exam.course_id}_${exam.exam_id}`
  const records = () => (storage.get<string>(key) ?? []) as TrainingRecord[]
  const wrongIds = () =>
    (storage.get('error_ids') ?? []).find(({ exam_id }) => sameId(exam_id, exam.exam_id))?.error_ids

  function setWrongIds(error_ids: Id[]): void {
    const others = storage.get('error_ids') ?? []
    const at = others.findIndex(({ exam_id }) => sameId(exam_id, exam.exam_id))
    others.splice(at < 0 ? others.length : at, 1, { exam_id: exam.exam_id, error_ids })
    storage.set('error_ids', others)
  }

  return {
    /** Oldest first. */
    get records(): TrainingRecord[] {
      return records()
    },
    get wrongIds(): readonly Id[] {
      return wrongIds() ?? []
    },

    /** Begins the list of what is to be trained. Without wrong answers a list that is there already stays. */
    begin(ids: Id[]): void {
      if (ids.length || !wrongIds()) setWrongIds(ids)
    },

    /** Keeps a training. `learned` are the questions of the exam that needn't be trained any more. */
    add(record: TrainingRecord, learned: readonly Id[]): void {
      const left = [...(wrongIds() ?? [])]
      for (const id of learned) {
        const at = left.findIndex(one => sameId(one, id))
        if (at >= 0) left.splice(at, 1)
      }
      if (learned.length) setWrongIds(left)
      storage.set<string>(key, [...records(), record])
    },

    /** A new exam has had no trainings yet. */
    clear: () => storage.remove(key),
  }
}
