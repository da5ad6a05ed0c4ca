import { expect, test } from 'vitest'
import { actionsOf, rowsOf, type DownloadRow } from './rows'

const item = (vid: string) => ({ vid, progress: 1, status: 'Start' }) as DownloadRow
const record = (vid: string, user_id: number | string) =>
  ({ vid, user_id, name: `${user_id} ${vid}` }) as DownloadRow

test("a person sees their own downloads, the newest first, and nobody else's", () => {
  const records = [record('a', 2), record('a', 1), record('b', 1), record('c', 2)]
  const rows = rowsOf([item('a'), item('b'), item('c'), item('d')], records, 1, () => false)
  expect(rows.map(({ name }) => name)).toEqual(['1 b', '1 a'])
})

test('what the downloader has forgotten can be begun anew, and what has just begun waits for it', () => {
  const records = [record('a', 1), record('b', 1)]
  const rows = rowsOf([], records, 1, vid => vid === 'b')
  expect(rows.map(row => [row.vid, actionsOf(row).again])).toEqual([
    ['b', false],
    ['a', true],
  ])
})

test.each([
  ['Start', undefined, ['pause']],
  ['下载中', 'Stop', ['resume', 'pause']],
  ['Stop', undefined, ['resume']],
  ['已暂停', 'Start', ['pause']],
  ['Error', 'Error', ['again']],
])('a download that says %s, and was last asked for %s, offers %s', (status, nowDoStatus, offered) => {
  const actions = actionsOf({ ...item('a'), status, nowDoStatus } as DownloadRow)
  expect(Object.entries(actions).flatMap(([name, is]) => (is ? [name] : []))).toEqual(offered)
})
