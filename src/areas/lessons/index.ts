export { lessonRoute } from './lessonRoute'
