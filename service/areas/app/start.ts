import { get } from '../../core'

get('index', 'advertisement/index', () => ({
  time: 5,
  list: [
    { _id: 1, image: '/service/media/splash-1.png', url: '/pages3/courseDetail/courseDetail?id=1' },
    { _id: 2, image: '/service/media/splash-2.png', url: '' },
  ],
}))
get('index', 'advertisement/advert_view', () => null)
