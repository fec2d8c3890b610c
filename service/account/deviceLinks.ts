/*
 * Links another device to an account and manages the devices already linked. The practice page
 * stores a waiting request under a fresh code and shows that code as a QR picture. A signed-in
 * user then looks the request up by its code and approves or rejects it; approval starts a session
 * for that user under the waiting device's name. The list of devices is the user's list of
 * sessions, so unlinking one ends its session.
 */
import { type Context, Hono } from 'hono';
import { html, raw } from 'hono/html';
import QRCode from 'qrcode';
import { signedIn } from '../access';
import { done, type Env, Refusal } from '../answers';
import { MINUTE } from '../clock';
import { idOf } from '../input';
import { page } from '../page';
import type { DeviceLinkRequest } from '../records';
import { newSecret } from './secrets';
import { endSessions, startSession } from './sessions';

const LINK_LIFE = 10 * MINUTE;

const waitingRequest = (c: Context<Env>, code: string): DeviceLinkRequest => {
  const request = c.get('world').deviceLinks.get(code);
  // An unknown code gives undefined, which is not `waiting` either, so unknown, answered and
  // expired requests share one 404. Since approving and rejecting both change the status, a
  // request can be answered only once.
  if (request?.status !== 'waiting' || Date.now() - request.madeAt > LINK_LIFE) {
    throw new Refusal(404, 'This code is invalid or has expired.');
  }
  return request;
};

export const deviceLinkRoutes = new Hono<Env>()
  /** Plays the computer that wants to be linked: shows the QR code that the phone scans. */
  .get('/practice/link-device', async (c) => {
    const code = newSecret();
    c.get('world').deviceLinks.set(code, {
      code,
      deviceName: 'Practice computer',
      deviceType: 'Desktop',
      platform: 'Linux',
      ipAddress: '127.0.0.1',
      status: 'waiting',
      madeAt: Date.now(),
    });
    const text = JSON.stringify({ type: 'pembra-device-link', code });
    // Answered before the picture is drawn, for clients that want the bare code.
    if (c.req.header('Accept')?.includes('application/json')) return c.json({ code, text });
    const picture = await QRCode.toString(text, { type: 'svg', margin: 1 });
    return c.html(
      page(
        'Link a device',
        html`<article>
          <p>Scan this in the app: Account, then "Link a device".</p>
          ${raw(picture)}
          <p><small>The same code as text:</small><br /><code>${text}</code></p>
        </article>`,
      ),
    );
  })
  .use('/api/v3/auth/device-links/*', signedIn)
  .get('/api/v3/auth/device-links/devices', (c) => {
    // Fields are picked one by one because a session also holds its token, which must not go out
    // with the list.
    const devices = c
      .get('world')
      .sessions.where((session) => session.userId === c.get('user').id)
      .map(({ id, deviceName, deviceType, platform, linkedAt, lastActiveAt }) => ({
        id,
        deviceName,
        deviceType,
        platform,
        linkedAt,
        lastActiveAt,
        isCurrent: id === c.get('session').id,
      }));
    return done(c, { devices });
  })
  .delete('/api/v3/auth/device-links/devices/:id', (c) => {
    const id = idOf(c.req.param('id'));
    // Both conditions are needed: with the id alone, a user could end someone else's session. An
    // id that matches nothing still gets the same answer.
    endSessions(c, (session) => session.id === id && session.userId === c.get('user').id);
    return done(c, {}, 'Device unlinked');
  })
  .get('/api/v3/auth/device-links/:code', (c) => {
    // The `devices` route has to be registered before this one, as Hono tries routes in order and
    // `:code` would match the word `devices` too.
    const { deviceName, deviceType, platform, ipAddress } = waitingRequest(c, c.req.param('code'));
    return done(c, { deviceName, deviceType, platform, ipAddress });
  })
  .post('/api/v3/auth/device-links/:code/approve', (c) => {
    const request = waitingRequest(c, c.req.param('code'));
    // Once this is set, a second approval of the same code gets the 404 and starts no further
    // session.
    request.status = 'approved';
    const { deviceName, deviceType, platform } = request;
    startSession(c, c.get('user'), { deviceName, deviceType, platform });
    return done(c, {}, 'Device linked');
  })
  .post('/api/v3/auth/device-links/:code/reject', (c) => {
    waitingRequest(c, c.req.param('code')).status = 'rejected';
    return done(c, {}, 'Request rejected');
  });
