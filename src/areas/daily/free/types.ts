/** A chapter of the free zone. */
export interface FreeChapter {
  id: number
  course_id: number
  name: string
  /** 1 open, 0 until friends have opened it. */
  status: number
  /** How many people have had it opened. */
  unlock_num: number
  /** 3: a film; anything else: questions. Told only among the chapters of a course. */
  type?: number
  done_num?: number
  exam_num?: number
  /** How much of the film was watched, in per cent. */
  view_rate?: number
}

/** The person who looks at the page. */
interface Viewer {
  mid: number
  nickname: string
}

export interface FreeZone {
  info: Viewer & {
    exam_course_id: number
    video_course_id: number
    /** Pictures, and the pages they open. */
    applet_left_icon: string
    applet_right_icon: string
    left_icon_url: string
    right_icon_url: string
    /** Buttons, and the pages they open. */
    left_name?: string
    right_name?: string
    applet_left_url: string
    applet_right_url: string
  }
  exams: FreeChapter[]
  videos: FreeChapter[]
}

export interface FreeCourse {
  info: Viewer & {
    course_id: number
    /** Ends the name of the share button. */
    text: string
  }
  lists: FreeChapter[]
}

/** Whose link led here, and which chapter it is for. */
export interface Invitation {
  sid: number
  /** "" for a whole course. */
  cid: number | ''
  course_id?: number
}

export interface MaterialCategory {
  id: number
  name: string
}

export interface MaterialArticle {
  id: number
  title: string
  /** 1 selected, 2 hot. */
  badge_type?: number
  label?: string
  read_num: number
}
