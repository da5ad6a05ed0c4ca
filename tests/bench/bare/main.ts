// The measure for the first screen: Vue, a button and a tab bar of Vant, and nothing else.
import { Button, Tabbar, TabbarItem } from 'vant'
import { createApp, h } from 'vue'
import 'vant/es/button/style'
import 'vant/es/tabbar/style'
import 'vant/es/tabbar-item/style'

createApp({
  render: () => [
    h(Button, { type: 'primary' }, () => 'Button'),
    h(Tabbar, { modelValue: 0 }, () =>
      ['One', 'Two'].map(text => h(TabbarItem, { icon: 'home-o' }, () => text)),
    ),
  ],
}).mount('#app')
