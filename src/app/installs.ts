import { installSyncTriggers } from '../offline/syncTriggers';
import { tellOfPieces } from '../platform/answerPieces';
import { followBrowserBack } from '../platform/hardwareBack';
import { showTextsAsOnPhones } from '../platform/textStyle';
import { followTaxTypes } from '../sales/cart/followTaxTypes';
import { installSharedSignIn } from '../server/accessTokenStore';
import { installOfflineFetch } from '../server/connectivityWrapper';
import { followTaxStatus } from '../stores/followTaxStatus';
import { installDeviceFetch } from './deviceLayer';
import { leaveScreen } from './navigation';
import { installScreenOrientationRule } from './orientation';
import { installSessionExpiryHandler } from './session/sessionWatch';

/**
 * Runs before anything is drawn. The first four wrap the app's requests, each around the one
 * before: a request meets connectivity, session and device in this order, its answer the other way.
 */
export function installEverything(): void {
  tellOfPieces();
  installDeviceFetch();
  installSessionExpiryHandler();
  installOfflineFetch();
  installScreenOrientationRule();
  installSyncTriggers();
  installSharedSignIn();
  followTaxStatus();
  followTaxTypes();
  showTextsAsOnPhones();
  followBrowserBack(leaveScreen);
}
