import { expect, test } from 'vitest'
import { headerColour } from './header'

test('a profile paints the header by look, membership and place', () => {
  const light = { dark: false, scrolled: false, member: false, ownLook: false, newMember: false }
  const member = { ...light, member: true, ownLook: true }
  const dark = { dark: true }
  expect([light, member, { ...member, scrolled: true }].map(headerColour)).toEqual([
    undefined,
    'transparent',
    '#f5f6f9',
  ])
  expect(
    [light, member, { ...member, scrolled: true }, { ...member, ownLook: false }].map(state =>
      headerColour({ ...state, ...dark }),
    ),
  ).toEqual(['#1f1f1f', 'transparent', '#1f1f1f', '#1f1f1f'])
  const newMember = { ...member, newMember: true, ...dark }
  expect([headerColour(newMember), headerColour({ ...newMember, scrolled: true })]).toEqual([
    'transparent',
    undefined,
  ])
})
