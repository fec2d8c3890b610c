import { type Context, Hono } from 'hono';
import { type Env, Refusal } from './answers';
import { idOf } from './input';

/** First bytes of the picture types taken in. The type served later comes from here, not from the sender. */
const PICTURE_TYPES: readonly (readonly [type: string, offset: number, start: string])[] = [
  ['image/png', 0, '\x89PNG'],
  ['image/jpeg', 0, '\xff\xd8\xff'],
  ['image/webp', 8, 'WEBP'],
];

/** Keeps a file that the service serves later, and gives its path there. A name is what it is saved under. */
export const keepFile = (
  c: Context<Env>,
  type: string,
  bytes: Uint8Array<ArrayBuffer>,
  name = '',
): string => {
  let path = '';
  c.get('world').uploads.add((id) => {
    path = `/practice/uploads/${id}${name && `/${name}`}`;
    return { type, bytes };
  });
  return path;
};

/** Keeps the picture in one part of a multipart request and gives its path on this service. */
export const keepPicture = async (c: Context<Env>, part: string): Promise<string> => {
  const file = (await c.req.parseBody().catch(() => ({}) as Record<string, unknown>))[part];
  if (!(file instanceof File)) throw new Refusal(422, 'Pick a picture.');
  const bytes = new Uint8Array(await file.arrayBuffer());
  const head = Buffer.from(bytes.subarray(0, 16)).toString('latin1');
  const type = PICTURE_TYPES.find(([, offset, start]) => head.startsWith(start, offset))?.[0];
  if (!type) throw new Refusal(422, "This picture type can't be used.");
  return keepFile(c, type, bytes);
};

/** Answers carry full addresses, so that a phone can load them too. */
export const fullAddress = (c: Context<Env>, path: string): string => new URL(path, c.req.url).href;

export const uploadRoutes = new Hono<Env>().get('/practice/uploads/:id/:name?', (c) => {
  const file = c.get('world').uploads.get(idOf(c.req.param('id')));
  return file ? c.body(file.bytes, 200, { 'Content-Type': file.type }) : c.notFound();
});
