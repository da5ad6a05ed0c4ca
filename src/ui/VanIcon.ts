import { h, type FunctionalComponent } from 'vue'

interface Props {
  name: string
  color?: string
  /** In px. */
  size?: number | string
}

/** `<van-icon>` as a single element. Vant's own icon is made of two components, which is too slow in long lists. */
const VanIcon: FunctionalComponent<Props> = ({ name, color, size }) =>
  h('i', {
    class: `van-icon van-icon-${name}`,
    style: (color || size) && { color, fontSize: size && `${size}px` },
  })
VanIcon.props = ['name', 'color', 'size']

export default VanIcon
