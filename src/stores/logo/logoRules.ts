/*
 * Holds the limits for a receipt logo and the functions that apply them, none of which touch a
 * file. Those that find a problem return its text, or null when the picture passes;
 * logoShapeWarning does the same without refusing anything. prepareLogo runs them in turn: type,
 * size, scaling, then the bytes of the result.
 */
import type { Size } from '../../platform/pictures';

export const LOGO_MAX_SIDE = 512;
export const LOGO_MIN_SIDE = 64;
export const LOGO_MAX_BYTES = 1_048_576;
export const LOGO_TYPE_PROBLEM = "This picture type can't be used. Pick a PNG, JPG or WEBP file.";
export const LOGO_TOO_SMALL =
  'This picture is too small to print clearly. Use one at least 64 pixels across.';
export const LOGO_UNREADABLE = "This picture can't be read. Pick a PNG, JPG or WEBP file.";
export const LOGO_SHAPE_WARNING = 'Very wide or tall logos print small.';

const TYPES = ['image/png', 'image/jpeg', 'image/jpg', 'image/webp'];
const ENDINGS = ['png', 'jpg', 'jpeg', 'webp'];
const PHONE_PHOTO_TYPES = ['image/heic', 'image/heif'];
const PHONE_PHOTO_ENDINGS = ['heic', 'heif'];

/** A phone that doesn't know the type says nothing, or that it is some file; the name decides then. */
const isOneOf = (fileName: string, mimeType: string, types: string[], endings: string[]) => {
  const type = mimeType.trim().toLowerCase();
  // A stated type is final: 'logo.png' that comes as 'application/pdf' is refused despite its
  // ending.
  if (type !== '' && type !== 'application/octet-stream') return types.includes(type);
  // Takes what follows the last dot, so 'logo.v2.PNG' gives 'png'. A name without a dot gives an
  // empty ending, which is in neither list.
  const [, ending = ''] = /\.([^.]*)$/.exec(fileName.trim().toLowerCase()) ?? [];
  return endings.includes(ending);
};

/** Phones can read their own photos, whatever the format. */
export const isPhonePhoto = (fileName: string, mimeType: string): boolean =>
  isOneOf(fileName, mimeType, PHONE_PHOTO_TYPES, PHONE_PHOTO_ENDINGS);

export const logoTypeProblem = (fileName: string, mimeType: string): string | null =>
  isOneOf(fileName, mimeType, TYPES, ENDINGS) ? null : LOGO_TYPE_PROBLEM;

/**
 * The shorter side decides: 64 by 64 passes, 400 by 63 doesn't.
 */
export const logoSizeProblem = ({ width, height }: Size): string | null =>
  Math.min(width, height) < LOGO_MIN_SIDE ? LOGO_TOO_SMALL : null;

/**
 * Keeps the proportions and never enlarges. With a limit of 512, 1000 by 250 becomes 512 by 128. A
 * side of 1 beside 2000 would round to 0, so it is held at 1.
 */
export function fitWithin({ width, height }: Size, limit: number): Size {
  const longer = Math.max(width, height);
  if (longer <= limit) return { width, height };
  const scaled = (side: number) => Math.max(1, Math.round((side * limit) / longer));
  return { width: scaled(width), height: scaled(height) };
}

/**
 * A file of exactly the limit passes; one byte more reads "1.1 MB".
 */
export function logoBytesProblem(bytes: number): string | null {
  if (bytes <= LOGO_MAX_BYTES) return null;
  // Rounded up, so that a file just over the limit never reads "1.0 MB".
  const megabytes = (Math.ceil((bytes * 10) / LOGO_MAX_BYTES) / 10).toFixed(1);
  return `This picture is too large (${megabytes} MB). Pick one under 1 MB.`;
}

/**
 * Warns only beyond three to one: 300 by 100 passes, 301 by 100 doesn't.
 */
export const logoShapeWarning = ({ width, height }: Size): string | null =>
  Math.max(width, height) > 3 * Math.min(width, height) ? LOGO_SHAPE_WARNING : null;
