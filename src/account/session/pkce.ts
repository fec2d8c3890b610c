import { randomBytes, sha256Base64 } from '../../platform/random';

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';
const VERIFIER_LENGTH = 64;

/** The alphabet's length divides 256, so every character is equally likely. */
export async function createCodeVerifier(): Promise<string> {
  const bytes = await randomBytes(VERIFIER_LENGTH);
  return Array.from(bytes, (byte) => ALPHABET[byte & 63]).join('');
}

/** The verifier's digest in base64url, as the S256 method wants it. */
export async function createCodeChallenge(verifier: string): Promise<string> {
  const digest = await sha256Base64(verifier);
  return digest.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');
}
