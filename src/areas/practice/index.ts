export { completeAnswerCache } from './answerCache'
export { ownBooks, type OwnBook } from './books'
