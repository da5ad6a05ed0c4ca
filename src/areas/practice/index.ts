export { completeAnswerCache } from './answerCache'
