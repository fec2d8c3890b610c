import { constants, gzipSync } from 'node:zlib';
import type { MiddlewareHandler } from 'hono';

const MIN_BYTES = 1024;

/**
 * Compresses long answers, as a real service does. All at once: a stream lets a large shop's lists wait for
 * each other, and the app for the last of them.
 */
export const compressed: MiddlewareHandler = async (c, next) => {
  await next();
  if (!c.req.header('Accept-Encoding')?.includes('gzip')) return;
  const body = Buffer.from(await c.res.arrayBuffer());
  const isLong = body.length >= MIN_BYTES;
  const sent = isLong ? gzipSync(body, { level: constants.Z_BEST_SPEED }) : body;
  c.res = new Response(sent, c.res);
  if (isLong) c.res.headers.set('Content-Encoding', 'gzip');
};
