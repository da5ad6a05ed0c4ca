import { storedRecord } from '@/phone/storage'
import { renewIds } from '@/utils/idOf'
import { session, type LoginUser } from './session'

/**
 * The chapter of a course that was opened last, and the place (`Within`) where the person has stopped. Until they stop in
 * the new chapter, that place is still one in an earlier chapter.
 */
type Place<Chapter, Field extends string, Within> = {
  course_id: number
  chapter: Chapter
  /** Missing in entries of older versions of the app, which count for every user. */
  user?: LoginUser['id']
} & Partial<Record<Field, Within>>

function renew(places: Place<{ id: number }, string, unknown>[]): void {
  for (const place of places) {
    renewIds(place, 'course_id', 'user')
    renewIds(place.chapter, 'id')
  }
}

/** Remembers for each course where the signed-in user has stopped. */
export function lastPlaces<Chapter extends { id: number }, Field extends string, Within>(
  key: string,
  field: Field,
) {
  type Stored = Place<Chapter, Field, Within>
  const places = storedRecord<Stored[]>(key, () => [], { renew })
  const isOwn = ({ user }: Stored) => user === undefined || user === session.user?.id
  const isOf = (course: number) => (place: Stored) => place.course_id === course && isOwn(place)
  const isAt = (course: number, chapter: number) => (place: Stored) =>
    place.chapter.id === chapter && isOf(course)(place)

  return {
    chapter: (course: number): Chapter['id'] | undefined => places.value.find(isOf(course))?.chapter.id,

    keepChapter(course_id: number, chapter: Chapter): void {
      places.change(list => {
        const place = { course_id, chapter, user: session.user?.id }
        const known = list.find(isOf(course_id))
        if (known) Object.assign(known, place)
        else list.push(place as Stored)
      })
    },

    /** Undefined unless the chapter is the one that was opened last. */
    within: (course: number, chapter: number): Within | undefined =>
      places.value.find(isAt(course, chapter))?.[field],

    keepWithin(course: number, chapter: number, within: Within): void {
      places.change(list => {
        for (const place of list.filter(isAt(course, chapter))) Object.assign(place, { [field]: within })
      })
    },
  }
}
