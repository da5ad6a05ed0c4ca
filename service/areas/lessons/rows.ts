/*
 * Shapes lessons into what the routes reply: a total length, a row in a chapter's list and the
 * data for the player. Nothing is stored here; progress and access are read from the study
 * functions for the user of the call.
 */
import type { LessonItem, VideoReply } from '@/areas/lessons/types'
import type { Call } from '../../core'
import { films, videoIdOf, type Film, type Lesson } from './courses'
import { answered, isOpen, rateOf, studied } from './study'

/** The number of the lessons, and how long they are together. */
export function lengthOf(lessons: Lesson[]) {
  // Rounding to whole minutes comes before the split into hours, so the minutes never reach 60:
  // 7190 seconds become 120 minutes, which is 2 hours and 0 minutes.
  const minutes = Math.round(lessons.reduce((total, { film }) => total + films[film].length, 0) / 60)
  return { node_num: lessons.length, hours: Math.floor(minutes / 60), minutes: minutes % 60 }
}

export function lessonRow(call: Call, lesson: Lesson): LessonItem {
  // A lesson without trial is open to everybody, yet its row shows 0. The default applies to the
  // row only; isOpen gets the lesson itself and still sees that trial is undefined.
  const { id, name, film, trial = 0, exam_num } = lesson
  // Despite its name, 1 means open and 0 means locked.
  const lock_status = isOpen(call, lesson) ? 1 : 0
  return {
    id,
    name,
    video_length: films[film].length,
    view_max: studied(call, lesson).view_max,
    view_rate: rateOf(call, lesson),
    try_num: trial,
    lock_status,
    done_num: Math.min(exam_num, answered(call, lesson)),
    exam_num,
  }
}

/**
 * This is HTML, so a less-than sign in the text has to be written as an entity.
 */
const keyPoints = `
  <p><b>一、操作前</b></p>
  <ul><li>两人核对医嘱；评估病人的<b>年龄、病情、心肺功能</b>。</li>
  <li>选择静脉：粗、直、弹性好，避开关节和静脉瓣。</li></ul>
  <p><b>二、滴速</b></p>
  <table><tr><td>成人</td><td>40～60滴/分</td></tr><tr><td>儿童</td><td>20～40滴/分</td></tr></table>
  <p>年老体弱、心肺疾病病人&lt;40滴/分。</p>`

/** What is played in a lesson. */
export function videoReply(call: Call, lesson: Lesson): VideoReply {
  const film: Film = films[lesson.film]
  // The playlists lie in the film's own folder: for a file a/b.mp4, the quality HD is played from
  // a/hd.m3u8.
  const folder = film.file.split('/')[0]
  return {
    info: {
      id: videoIdOf(lesson),
      video_id: lesson.film,
      encrypt: film.encrypt,
      video_url: `/service/media/${film.file}`,
      cover_img: '/service/media/cover-1.png',
      name: lesson.name,
      view_length: studied(call, lesson).view_length,
      video_length: film.length,
      screen_status: film.isUpright ? 1 : 0,
      handout: film.qualities ? call.address('media/handout.pdf') : '',
      content: film.qualities ? keyPoints : '',
    },
    lists: film.qualities?.map(code => ({
      Definition: code,
      PlayURL: `/service/media/${folder}/${code.toLowerCase()}.m3u8`,
    })),
  }
}
