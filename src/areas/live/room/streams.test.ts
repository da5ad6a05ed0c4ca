import { expect, test } from 'vitest'
import { olderStreamsOf, streamsOf } from './streams'

const play = (play_url: object | null, rts = 1) => ({ rts, play_url })
const names = (sources: ReturnType<typeof streamsOf>) =>
  sources.map(source => (typeof source === 'string' ? source : source.map(({ name }) => name).join('')))

test.each([
  [
    'a fast stream begins with its second quality',
    { rts: { A: 'a', B: 'b', C: 'c' }, flv: { HD: 'f' } },
    1,
    ['BAC', 'f'],
  ],
  ['one quality is enough', { rts: { A: 'a' }, flv: { HD: 'f' } }, 1, ['A', 'f']],
  ['one without an address is none', { rts: { A: 'a', B: null, C: 'c' } }, 1, ['CA']],
  ['where there is none, the plain one plays', { rts: { A: 'a', B: 'b' }, flv: { HD: 'f' } }, 0, ['f']],
  ['nothing can be played', {}, 1, []],
  ['nor where the service has no address at all', null, 1, []],
  ['a form that is missing leaves the others', { rts: null, flv: { HD: 'f' } }, 1, ['f']],
  ['any quality is better than none', { flv: { HD: '', LD: 'l' }, hls: { SD: 's' } }, 1, ['l', 's']],
])('%s', (_, play_url, rts, sources) => {
  expect(names(streamsOf(play(play_url, rts)))).toEqual(sources)
})

test('the older room plays in pieces what does not come fast', () => {
  const addresses = play({ rts: { A: 'a', B: 'b' }, hls: { LD: 'l', HD: 'h' } })
  expect(names(olderStreamsOf(addresses, 1))).toEqual(['BA', 'h'])
  expect(names(olderStreamsOf(addresses, undefined))).toEqual(['HDLD'])
})
