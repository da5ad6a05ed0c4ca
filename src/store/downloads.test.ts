import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { downloads, type DownloaderEvent } from '@/phone/outside/downloads'
import { overlays } from '@/phone/overlays'
import * as pages from '@/phone/pages'
import { downloadRecords, type DownloadRecord } from './downloadRecords'
import { onDownloader, removeDownload, removeOwnDownloads } from './downloads'
import { globalData } from './globalData'
import { session } from './session'

const started = vi.spyOn(downloads, 'startDownload').mockReturnValue()
const opened = vi.spyOn(pages, 'navigateTo').mockReturnValue(true)

const prepared: DownloaderEvent = { type: 'prepared', vid: 'v', qualities: ['流畅', '高清'] }
const record = (user_id: number, chapter_id: number) => ({ vid: 'v', user_id, chapter_id }) as DownloadRecord

beforeEach(() => {
  vi.useFakeTimers()
  session.start({ id: 1, token: 'one' })
  Object.assign(globalData, { isStartDownload: true, isNavigateTo: true })
})
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('the picked quality starts the download that a page has asked for', async () => {
  for (const isNavigateTo of [true, false]) {
    Object.assign(globalData, { isStartDownload: true, isNavigateTo })
    onDownloader(prepared)
    expect(overlays.sheet?.items).toEqual(['流畅', '高清'])
    overlays.sheet!.pick(1)
    await vi.runAllTimersAsync()
    expect(started).toHaveBeenLastCalledWith({ vid: 'v', quality: '高清' })
    expect(globalData).toMatchObject({ isStartDownload: false, isNavigateTo: true })
  }
  expect(opened).toHaveBeenCalledTimes(1)
  onDownloader(prepared)
  expect(overlays.sheet).toBeUndefined()
})

test('a film that can’t be had is told of, and not kept among the downloads', async () => {
  downloadRecords.change(list => list.splice(0, list.length, record(1, 1)))
  onDownloader({ ...prepared, qualities: [] })
  await vi.runAllTicks()
  expect([overlays.toast?.text, overlays.sheet]).toEqual(['视频暂时无法下载，请稍后再试', undefined])
  await vi.runAllTimersAsync()
  expect(downloadRecords.value).toEqual([])
})

test('without a quality people lose their own record only, and none that was added meanwhile', async () => {
  downloadRecords.change(list => list.push(record(2, 1), record(1, 2), record(1, 3)))
  onDownloader(prepared)
  downloadRecords.change(list => list.push(record(1, 4)))
  overlays.sheet!.pick(-1)
  await vi.runAllTimersAsync()
  expect(downloadRecords.value.map(({ chapter_id }) => chapter_id)).toEqual([1, 3, 4])
  expect(started).not.toHaveBeenCalled()
})

test('a film that two people keep on one phone stays until both have removed it', () => {
  const deleted = vi.spyOn(downloads, 'deleteFile').mockReturnValue()
  downloadRecords.change(list => list.splice(0, list.length, record(2, 1), record(1, 1), record(1, 2)))
  removeOwnDownloads()
  expect([downloadRecords.value, deleted.mock.calls]).toEqual([[record(2, 1)], []])
  session.start({ id: 2 })
  removeDownload('v')
  expect(deleted).toHaveBeenCalledWith({ vid: 'v' })
})
