import type { Quality } from '@/areas/video'
import type { Addresses, LivePlayData } from '../types'

type Source = string | Quality[]

/** The service names its second quality first: that is the one to begin with. */
function inOrder(addresses: Addresses | null | undefined): Quality[] {
  const qualities = Object.entries(addresses ?? {}).map(([name, address]) => ({ name, address }))
  const [first, second, ...others] = qualities.filter(({ address }) => address)
  return [second, first, ...others].filter(quality => quality !== undefined)
}

/** The address in the `usual` quality, or in any other where the service has none in that. */
export const addressIn = (addresses: object | null | undefined, usual: string): string | undefined =>
  [Reflect.get(addresses ?? {}, usual), ...Object.values(addresses ?? {})].find(
    (address): address is string => typeof address === 'string' && address !== '',
  )

const known = (sources: (Source | undefined)[]) => sources.filter(source => source?.length) as Source[]

/** What a class on air can be played from. When one source fails, the next one takes its place. */
export const streamsOf = ({ rts, play_url }: Partial<LivePlayData>): Source[] =>
  known([
    rts === 1 ? inOrder(play_url?.rts) : undefined,
    addressIn(play_url?.flv, 'HD'),
    addressIn(play_url?.hls, 'HD'),
  ])

/** The same for the older room, which is told elsewhere whether there is a fast stream. */
export const olderStreamsOf = ({ play_url }: Partial<LivePlayData>, rts: number | undefined): Source[] =>
  known(rts === 1 ? [inOrder(play_url?.rts), addressIn(play_url?.hls, 'HD')] : [inOrder(play_url?.hls)])
