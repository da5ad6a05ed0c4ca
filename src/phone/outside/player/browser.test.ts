import { expect, test, vi } from 'vitest'
import { browserPlayer } from './browser'

test("a credential is played only if it is an address, and otherwise the film's own address", () => {
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockImplementation(() => {})
  const box = document.createElement('div')
  const played = (playAuth: string) => {
    const source = { vid: 'vod', region: '', address: 'https://films.example/film.mp4', playAuth }
    browserPlayer.open({ source }, box, () => {})
    return box.querySelector('video')!.src
  }
  expect(played('https://films.example/signed.mp4')).toBe('https://films.example/signed.mp4')
  expect(played('eyJTZWN1cml0eVRva2VuIjoiQ0FJ/a+b==')).toBe('https://films.example/film.mp4')
})
