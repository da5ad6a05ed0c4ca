export { completeAnswerRecord } from './answerRecord'
export { ownBooks, type OwnBook } from './books'
