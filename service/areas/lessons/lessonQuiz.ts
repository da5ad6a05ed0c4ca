/*
 * Hands out the quiz of a lesson and marks the answers that come back. Marking also stores how
 * many were answered, which the lesson lists later show as progress.
 */
import { get, post, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { chapterById } from '../courses/banks'
import { lessonOf } from './courses'
import { countQuiz } from './study'
import { quizQuestions } from '../question/bank'
import { olderQuestion } from '../question/older'
import { judge, percent, sentAnswers } from '../question/results'

/** Every lesson ends with the same five questions. */
get('index', 'course/detect', call => {
  userOf(call)
  const chapter_id = call.required('chapter_id')
  // The id may belong to a lesson or to a chapter of the question banks; a fixed name stands in
  // when neither is found.
  const chapter_name = (lessonOf(Number(chapter_id)) ?? chapterById(chapter_id))?.name ?? '血压的测量'
  return {
    info: { id: Number(chapter_id), top_name: '课后测试', chapter_name, chapter_id: Number(chapter_id) },
    lists: quizQuestions.map(question => olderQuestion(call, question)),
  }
})

post('index', 'course/detect_action', (call: Call) => {
  // Blank answers count neither as right nor as wrong: five sent with one blank and three right
  // give 3 of 4, and error_num 1.
  const answers = [...sentAnswers(call)].filter(([, answer]) => answer)
  countQuiz(call, answers.length)
  const correct_num = answers.filter(([id, answer]) => judge(call, id, answer)).length
  return {
    correct_rate: percent(correct_num, answers.length),
    correct_num,
    error_num: answers.length - correct_num,
  }
})
