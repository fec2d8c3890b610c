/*
 * Holds the requests for linking devices: look up a request by its code, approve or reject it,
 * list the linked devices and unlink one. The two readings go through plain; the calls that change
 * something go through plainWithStatus.
 */
import { call, plain, plainWithStatus } from '../../server/services/call';
import type { RecordId } from '../../state/ids';

/** A device that asks to be signed in to this user's account. */
export interface DeviceLinkRequest {
  deviceName: string;
  deviceType: string;
  platform?: string | null;
  ipAddress: string;
}

export interface LinkedDevice {
  id: RecordId;
  deviceName: string;
  deviceType: string;
  platform?: string | null;
  linkedAt: string;
  lastActiveAt: string;
  /** This phone. */
  isCurrent: boolean;
}

const LINKS = '/auth/device-links';
/**
 * The code comes from outside and may hold a slash: 'a/b' becomes 'a%2Fb' and so stays one part of
 * the path.
 */
const request = (code: string) => `${LINKS}/${encodeURIComponent(code)}`;

export const DeviceLinkingService = {
  getRequestInfo: (code: string) => call<DeviceLinkRequest>(plain, 'GET', request(code)),
  approve: (code: string) => call(plainWithStatus, 'POST', `${request(code)}/approve`),
  reject: (code: string) => call(plainWithStatus, 'POST', `${request(code)}/reject`),
  listDevices: () => call<{ devices?: LinkedDevice[] }>(plain, 'GET', `${LINKS}/devices`),
  unlinkDevice: (id: RecordId) => call(plainWithStatus, 'DELETE', `${LINKS}/devices/${id}`),
};
