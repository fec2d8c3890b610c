/*
 * Reads the code out of a scanned QR text and turns a device's type and platform into a label and
 * an icon. The functions keep no state, and missing or odd values lead to null, an empty label or
 * a general icon.
 */
import { asRecord } from '../../server/envelope';
import type { IconName } from '../../ui';

interface Device {
  deviceType?: string | null;
  platform?: string | null;
}

/** The code in a scanned text, or null when the text is no request to link a device. */
export function linkCodeFrom(scanned: string): string | null {
  try {
    const { type, code } = asRecord(JSON.parse(scanned)) ?? {};
    // The number 0 counts as a code, which a plain truth test would drop.
    const isCode = typeof code === 'number' || (typeof code === 'string' && code !== '');
    return type === 'pembra-device-link' && isCode ? String(code) : null;
  } catch {
    return null;
  }
}

/**
 * Missing parts go together with their separator: 'Mobile' and null give just 'Mobile'.
 */
export const deviceKindText = ({ deviceType, platform }: Device): string =>
  [deviceType, platform].filter(Boolean).join(' · ');

/** The first row with a matching word decides. */
const icons: { icon: IconName; deviceType: string[]; platform: string[] }[] = [
  { icon: 'tablet', deviceType: ['tablet'], platform: ['ipad'] },
  { icon: 'monitor', deviceType: ['desktop', 'pc'], platform: ['windows', 'mac', 'linux'] },
  { icon: 'cellphone', deviceType: ['mobile', 'phone'], platform: ['ios', 'android'] },
];

export function deviceIcon(device: Device): IconName {
  // Looks for the word anywhere in the text, whatever its case, so 'iPadOS' holds 'ipad'; missing
  // text holds none.
  const holds = (text: string | null | undefined, words: string[]) =>
    words.some((word) => (text ?? '').toLowerCase().includes(word));
  const found = icons.find(
    (row) => holds(device.deviceType, row.deviceType) || holds(device.platform, row.platform),
  );
  return found?.icon ?? 'devices';
}
