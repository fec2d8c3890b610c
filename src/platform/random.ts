import * as Crypto from 'expo-crypto';

// The synchronous twin of the first call is not random in a development build.
export { getRandomBytesAsync as randomBytes, randomUUID as randomUuid } from 'expo-crypto';

export function sha256Base64(text: string): Promise<string> {
  return Crypto.digestStringAsync(Crypto.CryptoDigestAlgorithm.SHA256, text, {
    encoding: Crypto.CryptoEncoding.BASE64,
  });
}
