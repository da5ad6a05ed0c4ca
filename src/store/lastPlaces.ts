import { storedRecord } from '@/phone/storage'
import { sameId, type Id } from '@/utils/sameId'
import { session, type LoginUser } from './session'

/**
 * The chapter of a course that was opened last, and the place (`Within`) where the person has stopped. Until they stop in
 * the new chapter, that place is still one in an earlier chapter.
 */
type Place<Chapter, Field extends string, Within> = {
  course_id: Id
  chapter: Chapter
  /** Missing in entries of older versions of the app, which count for every user. */
  user?: LoginUser['id']
} & Partial<Record<Field, Within>>

/** Remembers for each course where the signed-in user has stopped. */
export function lastPlaces<Chapter extends { id: Id }, Field extends string, Within>(
  key: string,
  field: Field,
) {
  type Stored = Place<Chapter, Field, Within>
  const places = storedRecord<Stored[]>(key, () => [])
  const isOwn = ({ user }: Stored) => user === undefined || sameId(user, session.user?.id ?? '')
  const isOf = (course: Id) => (place: Stored) => place.course_id === course && isOwn(place)
  const isAt = (course: Id, chapter: Id) => (place: Stored) =>
    sameId(place.course_id, course) && sameId(place.chapter.id, chapter) && isOwn(place)

  return {
    chapter: (course: Id): Chapter['id'] | undefined => places.value.find(isOf(course))?.chapter.id,

    keepChapter(course_id: Id, chapter: Chapter): void {
      places.change(list => {
        const place = { course_id, chapter, user: session.user?.id }
        const known = list.find(isOf(course_id))
        if (known) Object.assign(known, place)
        else list.push(place as Stored)
      })
    },

    /** Undefined unless the chapter is the one that was opened last. */
    within: (course: Id, chapter: Id): Within | undefined =>
      places.value.find(isAt(course, chapter))?.[field],

    keepWithin(course: Id, chapter: Id, within: Within): void {
      places.change(list => {
        for (const place of list.filter(isAt(course, chapter))) Object.assign(place, { [field]: within })
      })
    },
  }
}
