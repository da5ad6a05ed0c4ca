import type { Quality } from '@/areas/video'
import type { Addresses, LivePlayData } from '../types'

type Source = string | Quality[]

/** The service names its second quality first: that is the one to begin with. */
function inOrder(addresses: Addresses | null | undefined): Quality[] {
  const [first, second, ...others] = Object.entries(addresses ?? {}).map(([name, address]) => ({
    name,
    address,
  }))
  return [second, first, ...others].filter(quality => quality !== undefined)
}

const known = (sources: (Source | undefined)[]) => sources.filter(source => source?.length) as Source[]

/** What a class on air can be played from. When one source fails, the next one takes its place. */
export const streamsOf = ({ rts, play_url }: Partial<LivePlayData>): Source[] =>
  known([rts === 1 ? inOrder(play_url?.rts) : undefined, play_url?.flv?.HD, play_url?.hls?.HD])

/** The same for the older room, which is told elsewhere whether there is a fast stream. */
export const olderStreamsOf = ({ play_url }: Partial<LivePlayData>, rts: number | undefined): Source[] =>
  known(rts === 1 ? [inOrder(play_url?.rts), play_url?.hls?.HD] : [inOrder(play_url?.hls)])
