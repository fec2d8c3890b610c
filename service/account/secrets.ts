/*
 * Makes random tokens and codes, and hashes passwords with scrypt, keeping the salt beside the
 * hash so that a later check can repeat it.
 */
import { randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto';

export const newSecret = (): string => randomBytes(24).toString('base64url');

/**
 * The draw runs from 0 to 999999, and the padding keeps leading zeros: 42 becomes `000042`.
 */
export const sixDigits = (): string => String(randomInt(1_000_000)).padStart(6, '0');

export const hashPassword = (password: string): string => {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${scryptSync(password, salt, 32).toString('hex')}`;
};

export const passwordMatches = (password: string, kept: string | null): boolean => {
  const [salt, hash] = (kept ?? '').split(':');
  if (!salt || !hash) return false;
  // `timingSafeEqual` throws on unequal lengths, so the 32 here has to match the one in
  // `hashPassword`.
  return timingSafeEqual(
    scryptSync(password, Buffer.from(salt, 'hex'), 32),
    Buffer.from(hash, 'hex'),
  );
};
