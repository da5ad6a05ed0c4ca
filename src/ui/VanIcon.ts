import { h, type FunctionalComponent } from 'vue'

interface Props {
  name: string
  color?: string
  /** In px. */
  size?: number | string
}

/**
 * `<van-icon>` as a single element. Its letter means nothing to people who hear the screen read out: with `aria-label` and
 * `role="img"` it says something. Vant's own icon is made of two components, which is too slow in long
 * lists.
 */
const VanIcon: FunctionalComponent<Props> = ({ name, color, size }, { attrs }) =>
  h('i', {
    class: `van-icon van-icon-${name}`,
    'aria-hidden': attrs['aria-label'] ? undefined : 'true',
    style: (color || size) && { color, fontSize: size && `${size}px` },
  })
VanIcon.props = ['name', 'color', 'size']

export default VanIcon
