export { default as AddProblem } from './AddProblem.vue'
export { default as TeacherQuestionRow } from './TeacherQuestionRow.vue'
export type * from './types'
export { useTeacherQuestions } from './useTeacherQuestions'
