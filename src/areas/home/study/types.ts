/** A course that the user studies. */
export interface StudyCourseRow {
  course_id: number
  /** 1, 2 and 6 are question banks, 3 and 4 video courses, 7 are e-books. */
  course_type: number
  /** 1: the question bank's chapters are a plain list. */
  temp_type?: number
  /** 1 valid, 0 expired. */
  buy_status: number
  cover_img: string
  course_title: string
  /** How long it is valid, in words. */
  effective_day: string
  /** Lessons studied. */
  study_num?: number
  /** Questions: practised, answered in exams, and all there are. */
  exercise_num?: number
  done_num?: number
  exam_num?: number
  /** Per cent: studied; right in exams, or studied in a question bank's list; right in practice. */
  study_rate?: number
  done_rate?: number
  exercise_rate?: number
  /** Chapters and pages of an e-book. */
  ebook_num?: number
  ebook_page?: number
}

export interface StudyCoursePage {
  list?: StudyCourseRow[]
  more?: number
}

/** A class package that the user belongs to. */
export interface MemberClassRow {
  id: number
  cover_img: string
  name: string
  video_course_num: number
  exam_course_num: number
}

/** An advertisement for something in the shop. */
export interface StudyGoodsAd {
  id: number
  title: string
  subtitle: string
  icon: string
  /** 1: course goods. */
  type: number
  goods_id: number
  /** The scene that the goods page is opened from. */
  sce?: string
}
