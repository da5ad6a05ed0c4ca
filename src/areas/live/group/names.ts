/** A name of which strangers see the ends only. */
export function maskString(name: string): string {
  const letters = [...name]
  if (letters.length <= 2) return name
  return letters.map((letter, index) => (index && index < letters.length - 1 ? '*' : letter)).join('')
}
