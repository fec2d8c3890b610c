import { settings } from '../platform/settings';

/** Where the service lives, without trailing slashes. */
export const BASE_URL = settings.apiOrigin.replace(/\/+$/, '') || settings.apiOrigin;

export const BASE_URL_V3 = `${BASE_URL}/api/v3`;

export const isApiAddress = (address: string): boolean => address.startsWith(BASE_URL);
