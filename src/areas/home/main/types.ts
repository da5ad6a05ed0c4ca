/** Something to tap that leads to a page of the app, a picture or a web page. */
export interface HomeLink {
  id: number
  url?: string
}

export interface HomeBanner extends HomeLink {
  /** 1 carousel, 2 centre, 3 pop-up, 4 floating. */
  type: number
  image: string
}

export interface FeatureButton extends HomeLink {
  name: string
  icon: string
}

/** A course tab, with the question bank whose chapters it shows. */
export interface HomeCourse {
  id: number
  course_id: number
  title: string
  /** 0: buying a locked chapter leads to the course of this tab. Otherwise to the chapter's own. */
  basic_type: number
}

export interface HomeReply {
  banner?: HomeBanner[]
  navigations?: FeatureButton[]
  courses?: HomeCourse[]
}

export interface HomeStatistics {
  today_done_num: number
  total_done_num: number
  /** In per cent. */
  total_correct_rate: number
  error_num: number
  collect_num: number
  grasp_num: number
  note_num: number
}

export interface DailyPractice {
  day: string
  /** 1: today's questions are still open. */
  status: number
}
