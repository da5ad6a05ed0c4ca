import { h, type FunctionalComponent } from 'vue'

interface Props {
  name: string
  color?: string
  /** In px. */
  size?: number | string
}

/** `<van-icon>`, as one element. The kit's own makes two components of each, which long lists can't afford. */
const VanIcon: FunctionalComponent<Props> = ({ name, color, size }) =>
  h('i', {
    class: `van-icon van-icon-${name}`,
    style: (color || size) && { color, fontSize: size && `${size}px` },
  })
VanIcon.props = ['name', 'color', 'size']

export default VanIcon
