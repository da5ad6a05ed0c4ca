// @vitest-environment node
import { readdir, readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import { load } from './pictures.ts'

test('every picture, sound and film that the code names exists', async () => {
  const files = (await Promise.all(['src', 'service'].map(list))).flat()
  const texts = await Promise.all(files.map(file => readFile(file, 'utf8')))
  const named = texts.join().match(/\/(static|service\/media)\/[\w./-]+\.(png|gif|mp[34])/g) ?? []
  const missing: string[] = []
  for (const address of new Set(named)) await load(address).catch(() => missing.push(address))
  expect(missing).toEqual([])
})

const list = async (folder: string) =>
  (await readdir(folder, { recursive: true }))
    .filter(file => /\.(ts|vue)$/.test(file))
    .map(file => `${folder}/${file}`)
