const chinese = /[\u4e00-\u9fa5]/
/** The first character that is spoken with each letter: no word begins with an I, a U or a V. */
const firsts = [
  ...'吖A八B嚓C咑D妸E发F旮G哈H丌J咔K垃L妈M拏N噢O妑P七Q呥R仨S他T屲W夕X丫Y帀Z'.matchAll(/(.)(.)/g),
]
/** The browser knows how characters are spoken: it sorts them so. */
const { compare } = new Intl.Collator('zh-u-co-pinyin')

/** By character. Some are spoken in several ways, and people look for them under this one. */
const known = new Map(
  [...'丁D乐Y单S曾C长Z重Z行X哦W啊A龟Q丂Y丆M'.matchAll(/(.)(.)/g)].map(([, sign, letter]) => [sign!, letter]),
)
function spoken(sign: string): string | undefined {
  const letter = known.get(sign) ?? firsts.findLast(([, first]) => compare(sign, first!) >= 0)?.[2]
  known.set(sign, letter)
  return letter
}

export const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'] as const

/** The letter under which a name is looked for: "A" to "Z", or "#" for all that is none. */
export function initialOf(name: string): string {
  const sign = name.charAt(0).toUpperCase()
  const letter = chinese.test(sign) ? spoken(sign) : sign
  return letter && letters.includes(letter) ? letter : '#'
}

/** The letters that have names, each with those in the order in which they were given. */
export function byInitial<Named extends { name: string }>(all: readonly Named[]): [string, Named[]][] {
  const named = new Map(letters.map<[string, Named[]]>(letter => [letter, []]))
  for (const one of all) named.get(initialOf(one.name))!.push(one)
  return [...named].filter(([, some]) => some.length)
}
