/** All that the service said against a sale, in one line. */
export function saleErrorText(
  { message, errors }: { message?: unknown; errors?: unknown },
  fallback: string,
): string {
  const texts = textsIn(errors);
  if (texts.length > 0) return texts.join(' ');
  return typeof message === 'string' && message.trim() !== '' ? message : fallback;
}

function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() === '' ? [] : [value.trim()];
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(textsIn) : [];
}
