import { settings } from '../platform/settings';

/** Where the service lives, without trailing slashes. */
export const BASE_URL = settings.apiOrigin.replace(/\/+$/, '') || settings.apiOrigin;

export const BASE_URL_V3 = `${BASE_URL}/api/v3`;

/** Whether the service is asked. "https://api.example.com.other.net" only begins like its address. */
export const isApiAddress = (address: string): boolean =>
  address.startsWith(BASE_URL) && /^([/?#]|$)/.test(address.slice(BASE_URL.length));
