/*
 * Words an update for the user and shortens the site's origin to its bare domain.
 */
import { settings } from '../platform/settings';

export const versionPhrase = (latestVersion: string | null): string =>
  latestVersion ? `Version ${latestVersion}` : 'A new version';

export const webSiteDomain = settings.webSiteOrigin.replace(/^https?:\/\/(www\.)?/, '');
