import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import type { Env } from './answers';

const PICTURES = join(__dirname, 'samples', 'pictures');

/** The built web app. An address that names no file opens the app, which finds its own way. */
export const websiteRoutes = (web: string | undefined) => {
  const routes = new Hono<Env>().get(
    '/practice/pictures/*',
    serveStatic({
      root: PICTURES,
      rewriteRequestPath: (path) => path.replace('/practice/pictures', ''),
    }),
  );
  if (!web || !existsSync(join(web, 'index.html'))) {
    return routes.get('/', (c) => c.redirect('/practice/mail'));
  }
  return routes
    .use('*', async (c, next) => {
      await next();
      // Built files carry a hash in their names; the page that names them does not.
      const keeps = c.res.ok && /^\/(_expo\/static|assets)\//.test(c.req.path);
      c.header('Cache-Control', keeps ? 'public, max-age=31536000, immutable' : 'no-cache');
    })
    .get('*', serveStatic({ root: web }))
    .get(':page{[^.]*}', serveStatic({ root: web, path: 'index.html' }));
};
