/*
 * Turns a link's status into a pill; null reads "Not connected".
 */
import { StatusPill } from '../../ui';
import { integrationStatusLook } from './integrationLook';

export const IntegrationStatusPill = ({ status }: { status: string | null }) => (
  <StatusPill {...integrationStatusLook(status)} />
);
