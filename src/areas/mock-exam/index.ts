export { siteAddress } from './site/site'
