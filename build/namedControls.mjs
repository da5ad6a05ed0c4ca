// A lint rule: whatever can be tapped can also be heard and reached, where the screen is read out or keys are pressed.

const nameOf = ({ key }) => (key.name.name === 'bind' ? key.argument?.name : key.name)
const has = ({ startTag }, ...names) => startTag?.attributes.some(one => names.includes(nameOf(one)))

const some = (node, test) => test(node) || Boolean(node.children?.some(child => some(child, test)))
/** Another component may bring a name, or something to press. */
const isOther = ({ rawName }) => /^(slot|component|[A-Z].*)$/.test(rawName)
const isText = ({ type, value }) => type === 'VExpressionContainer' || (type === 'VText' && /\S/.test(value))
const isSaid = ({ startTag }) =>
  startTag?.attributes.some(
    one => ['aria-label', 'alt'].includes(nameOf(one)) && (one.directive || one.value?.value),
  )
const isNamed = node => isText(node) || isOther(node) || isSaid(node)
const isLabelled = field =>
  has(field, 'aria-label', 'placeholder', undefined) || // `v-bind="$attrs"` may bring it
  (field.parent.rawName === 'label' && field.parent.children.some(isText))

const isControl = node => node.rawName === 'button' || isOther(node) || has(node, 'tabindex')
/** A tap beside something may close it: there are other ways to do that. */
const isTapped = ({ startTag }) =>
  startTag.attributes.some(
    ({ directive, key, value }) =>
      directive &&
      value &&
      key.name.name === 'on' &&
      key.argument?.name === 'click' &&
      !key.modifiers.some(({ name }) => ['self', 'capture'].includes(name)),
  )

/** By the elements' names: what they need, and what is said where it lacks. */
const needs = [
  [/^img$/, one => has(one, 'alt'), 'A picture says in `alt` what it shows; decoration has `alt=""`.'],
  [/^button$/, one => some(one, isNamed), 'A button without words needs an `aria-label`.'],
  [/^(input|textarea|van-switch)$/, isLabelled, 'A field needs an `aria-label` or a `placeholder`.'],
  [
    /^(?!button$|input$|textarea$)[a-z]+\d?$/,
    one => !isTapped(one) || some(one, isControl),
    'Keys reach a `button`, or what has a role and `tabindex="0"`: make it one, or the words within.',
  ],
]

export const namedControls = {
  create: ({ report, sourceCode }) =>
    sourceCode.parserServices.defineTemplateBodyVisitor?.({
      VElement(element) {
        for (const [names, isMet, message] of needs)
          if (names.test(element.rawName) && !isMet(element)) report({ node: element.startTag, message })
      },
    }) ?? {},
}
