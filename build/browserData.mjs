import { readFileSync } from 'node:fs'

const read = path => JSON.parse(readFileSync(path, 'utf8'))
/** What each browser knows since when. */
export const data = read('node_modules/@mdn/browser-compat-data/data.json')

/** Such as ["chrome", 109]. The data has its own name for iPhones. */
const oldest = read('package.json').browserslist.map(browser => {
  const [name, version] = browser.split(' ')
  return [name === 'ios' ? 'safari_ios' : name, Number(version)]
})

/** Whether one of the oldest browsers lacks a feature. What the data doesn't tell of counts as old. */
export function isNew(feature) {
  const support = feature?.__compat?.support
  const has = ([browser, version]) =>
    [support[browser]]
      .flat()
      .some(
        ({ version_added: added, version_removed: removed, flags, prefix, alternative_name: alias }) =>
          !(parseFloat(removed) <= version) &&
          !flags &&
          !prefix &&
          !alias &&
          parseFloat(String(added).replace('≤', '')) <= version,
      )
  return Boolean(support) && !oldest.every(has)
}
