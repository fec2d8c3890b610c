/** The facts there are, on one line: "SKU-1 · 12 on hand". */
export const joined = (...texts: (string | null | undefined | false)[]): string =>
  texts.filter(Boolean).join(' · ');
