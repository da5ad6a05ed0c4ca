const chinese = /[\u4e00-\u9fa5]/
/**
 * Each letter after A with its first character in the order of pinyin. No syllable begins with I, U or V, and browsers
 * disagree on the very first character of A.
 */
const firsts = [...'八B嚓C咑D妸E发F旮G哈H丌J咔K垃L妈M拏N噢O妑P七Q呥R仨S他T屲W夕X丫Y帀Z'.matchAll(/(.)(.)/g)]
/** Sorts characters by pinyin. */
const { compare } = new Intl.Collator('zh-u-co-pinyin')

/** Characters with several pronunciations, and the letter under which people look for them. */
const known = new Map(
  [...'丁D乐Y单S曾C长Z重Z行X哦W啊A龟Q丂Y丆M'.matchAll(/(.)(.)/g)].map(([, sign, letter]) => [sign!, letter]),
)
function spoken(sign: string): string | undefined {
  const letter = known.get(sign) ?? firsts.findLast(([, first]) => compare(sign, first!) >= 0)?.[2] ?? 'A'
  known.set(sign, letter)
  return letter
}

export const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'] as const

/** The letter of a name in the index: "A" to "Z", or "#" for anything else. */
export function initialOf(name: string): string {
  const sign = name.charAt(0).toUpperCase()
  const letter = chinese.test(sign) ? spoken(sign) : sign
  return letter && letters.includes(letter) ? letter : '#'
}

/** Groups names by their letter. Letters without names are left out. */
export function byInitial<Named extends { name: string }>(all: readonly Named[]): [string, Named[]][] {
  const named = new Map(letters.map<[string, Named[]]>(letter => [letter, []]))
  for (const one of all) named.get(initialOf(one.name))!.push(one)
  return [...named].filter(([, some]) => some.length)
}
