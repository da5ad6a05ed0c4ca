/*
 * Serves a fixed HTML page, bundled as text, at /live-site.
 */
import { Hono } from 'hono'
import site from '../../liveSite.html?raw'

export const routes = new Hono().get('/live-site', context => context.html(site))
