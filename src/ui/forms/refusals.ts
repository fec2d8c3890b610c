import { listeners } from '../../state/listeners';

/** A form has been refused, maybe once more, and what is wrong with it may be out of sight since the last time. */
export const refusals = listeners();
