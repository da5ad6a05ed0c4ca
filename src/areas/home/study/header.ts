interface HeaderState {
  dark: boolean
  scrolled: boolean
  /** The user belongs to a private class, and sees its look; a new member gets it just now. */
  member: boolean
  ownLook: boolean
  newMember: boolean
}

/** The header's background once the profile is there, until the page is scrolled; none: it stays as it is. */
export function headerColour({
  dark,
  scrolled,
  member,
  ownLook,
  newMember,
}: HeaderState): string | undefined {
  const hasLook = member && (!dark || ownLook)
  if (!hasLook) return dark ? '#1f1f1f' : undefined
  if (!scrolled) return 'transparent'
  if (newMember) return undefined
  return dark ? '#1f1f1f' : '#f5f6f9'
}
