import { whileSameUser } from '../offline/sameUser';
import { listeners } from '../state/listeners';

/** What becomes of a request whose user signs out before its answer has come. */
export type AfterSignOut =
  /** It is given up at once: nobody wants to read that any more. */
  | 'end'
  /** It counts as under way until its answer has come, which is then no success to anybody else. */
  | 'end-once-answered'
  /** Its caller settles what it has kept of the request, whoever is signed in by then. */
  | 'answer';

const isOver = () => new Error('The user has signed out.');

let signedOut = false;
const signIns = listeners();

/** Called with every new token, and with its end. */
export function signInChanged(isSignedIn: boolean): void {
  signedOut = !isSignedIn;
  signIns.tell();
}

/**
 * Sends a request of the signed-in user. What a user began with one request and goes on with the next
 * must end with their sign-in, or the next one would go out under somebody else's. So it fails at the
 * request that is on its way, and whatever it tries after that fails while nobody is signed in.
 */
export async function underSignIn<T>(send: () => Promise<T>, after: AfterSignOut): Promise<T> {
  if (signedOut) throw isOver();
  if (after === 'answer') return send();
  if (after === 'end') return untilSignOut(send);
  const isSameUser = whileSameUser();
  const answer = await send();
  if (!isSameUser()) throw isOver();
  return answer;
}

async function untilSignOut<T>(send: () => Promise<T>): Promise<T> {
  let stop = () => {};
  const ended = new Promise<never>((_, reject) => {
    stop = signIns.listen(() => reject(isOver()));
  });
  try {
    return await Promise.race([send(), ended]);
  } finally {
    stop();
  }
}
