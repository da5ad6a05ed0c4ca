import { expect, test } from 'vitest'
import { fileSize } from './texts'

test.each([
  [0, ''],
  [1023, '1023B'],
  [1536, '1.50KB'],
  [1048576, '1.00MB'],
  [1024 ** 3, '1.00GB'],
])('%i bytes are written as "%s"', (bytes, text) => {
  expect(fileSize(bytes)).toBe(text)
})
