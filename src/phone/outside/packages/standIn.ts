import { version } from '../../../../package.json'
import { restartApp } from '../../device'
import { toast } from '../../overlays'
import { storage } from '../../storage'
import { openOutside } from '../links'
import type { AppVersion, Packages } from './client'

declare module '../../storage' {
  interface StoredValues {
    installedPackage: AppVersion
  }
}

/**
 * A package is a text here, `{ "name": "3.0.7", "code": 3007 }`. Installing one keeps its version, so that the app
 * says from then on that it is the newer one.
 */
export const packagesStandIn: Packages = {
  built: { name: version, code: 3006 },
  installed: () => storage.get('installedPackage'),

  async installApp(file) {
    await this.installUpdate(file)
    restartApp()
  },

  async installUpdate(file) {
    const { name, code } = JSON.parse(await file.text()) as AppVersion
    const newest = Math.max(this.built.code, this.installed()?.code ?? 0)
    if (!(code > newest)) throw new Error(`${name} is not newer`)
    storage.set('installedPackage', { name, code })
  },

  openStore(address) {
    if (address.startsWith('http')) openOutside(address)
    else toast('请在手机的应用商店中打开', 2000)
  },
}
