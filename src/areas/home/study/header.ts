interface HeaderState {
  dark: boolean
  scrolled: boolean
  /** The user belongs to a private class. */
  member: boolean
  /** The app has the look of private classes. */
  ownLook: boolean
  /** The user has become a member since the last visit. */
  newMember: boolean
}

/** The header's background after the profile is loaded, until the page is scrolled. `undefined` leaves it as it is. */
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
