/*
 * Opens and ends sessions, and shapes the user record for answers. `startSession` works out the
 * device from the request unless the caller describes one, ends the user's earlier session on that
 * device through `endSessions`, then stores a new session in `world.sessions` and returns its
 * token beside the user.
 */
import type { Context } from 'hono';
import { deviceOf } from '../access';
import type { Env } from '../answers';
import type { Session, User } from '../records';
import { newSecret } from './secrets';

/** A user as answers carry it: everything but what must stay on the service. */
export const userAnswer = (user: User) => ({
  id: user.id,
  firstName: user.firstName,
  lastName: user.lastName,
  phone: user.phone,
  emailAddress: user.email,
  emailId: user.email,
  emailVerified: user.emailConfirmed ? 1 : 0,
  avatar: user.avatar,
  activeStoreId: null,
  created_at: { date: user.createdAt, timezone_type: 3, timezone: 'UTC' },
});

const describeDevice = (agent: string): Pick<Session, 'deviceName' | 'deviceType' | 'platform'> => {
  // Android is tested first because browsers there also name Linux in their agent, which the
  // pattern below would pick up.
  if (/android|okhttp/i.test(agent))
    return { deviceName: 'Android phone', deviceType: 'Mobile', platform: 'Android' };
  // The match keeps the agent's own spelling, so `Macintosh` gives `Mac`; an agent with none of
  // the three gives an empty platform.
  const platform = /windows|mac|linux/i.exec(agent)?.[0] ?? '';
  return { deviceName: 'Web browser', deviceType: 'Browser', platform };
};

export const endSessions = (c: Context<Env>, test: (session: Session) => boolean): void => {
  const { sessions } = c.get('world');
  for (const session of sessions.where(test)) sessions.remove(session.id);
};

export const startSession = (
  c: Context<Env>,
  user: User,
  device: Partial<Pick<Session, 'deviceId' | 'deviceName' | 'deviceType' | 'platform'>> = {
    deviceId: deviceOf(c.req),
    ...describeDevice(c.req.header('User-Agent') ?? ''),
  },
) => {
  const { deviceId } = device;
  // Signing in again on a device replaces its place in the list of devices.
  if (deviceId)
    endSessions(c, (session) => session.userId === user.id && session.deviceId === deviceId);
  const now = new Date().toISOString();
  // `device` is spread last and wins over the defaults. A caller that passes only a name keeps the
  // null `deviceId`, and no earlier session is ended for it.
  const session = c.get('world').sessions.add((id) => ({
    id,
    token: newSecret(),
    userId: user.id,
    deviceId: null,
    deviceName: 'Device',
    deviceType: '',
    platform: '',
    linkedAt: now,
    lastActiveAt: now,
    ...device,
  }));
  return { accessToken: session.token, user: userAnswer(user) };
};
