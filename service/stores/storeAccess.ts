/*
 * Lets an assistant trade a code for a four-hour pass to a store that asks for one. The request
 * step sends the code; the verify step checks it, uses it up and records when the pass ends in the
 * world's storePasses. All names are built from store, user and device, and both steps must build
 * them alike.
 */
import { type Context, Hono } from 'hono';
import { deviceOf, passName, passUntil } from '../access';
import { checkCode, forgetCode, sendCode } from '../account/codes';
import { done, type Env, refuseUnless } from '../answers';
import { HOUR } from '../clock';
import { readBody } from '../input';

const PASS_LIFE = 4 * HOUR;

const codeNeeded = (c: Context<Env>): boolean =>
  !c.get('member').isOwner && c.get('store').storeRequireAssistantCode === 1;

const deviceKey = (c: Context<Env>): string =>
  passName(c.get('store'), c.get('user'), deviceOf(c.req));

/** The code that some stores ask their assistants for. A pass belongs to one device. */
export const storeAccessRoutes = new Hono<Env>()
  .get('/store/:storeId/access-code', (c) => {
    const until = passUntil(c.get('world'), c.get('store'), c.get('user'), deviceOf(c.req));
    // A missing end time is passed on as it is, because making a date of it would throw or give a
    // false time.
    return done(c, { required: codeNeeded(c), passUntil: until && new Date(until).toISOString() });
  })
  .post('/store/:storeId/access-code/request', (c) => {
    refuseUnless(codeNeeded(c), 400, 'This store asks you for no code.');
    const purpose = `Your code for ${c.get('store').storeName}`;
    return done(c, sendCode(c, `store:${deviceKey(c)}`, c.get('user'), purpose));
  })
  .post('/store/:storeId/access-code/verify', async (c) => {
    checkCode(c, `store:${deviceKey(c)}`, (await readBody(c)).code);
    forgetCode(c, `store:${deviceKey(c)}`);
    const until = Date.now() + PASS_LIFE;
    c.get('world').storePasses.set(deviceKey(c), until);
    return done(c, { passUntil: new Date(until).toISOString() });
  });
