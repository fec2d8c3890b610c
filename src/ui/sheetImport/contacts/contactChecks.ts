/** What is wrong with a value that isn't blank, or null. */
export type CellCheck = (value: string) => string | null;

/** Counts as people do: an emoji is one character. */
export const atMost =
  (longest: number, message: string): CellCheck =>
  (value) =>
    [...value].length > longest ? message : null;

const ATOM = "[A-Za-z0-9\\u0080-\\uffff!#$%&'*+/=?^_{|}~`-]+";
const LABEL = '[A-Za-z0-9\\u0080-\\uffff-]+';
const PLAIN_ADDRESS = new RegExp(`^${ATOM}(?:\\.${ATOM})*@${LABEL}(?:\\.${LABEL})*$`);
/** Quoted names, comments and numeric hosts are rare; the service judges them. */
const UNUSUAL = /["([\\]/;

export const emailAddress =
  (message: string): CellCheck =>
  (value) =>
    /^[^\r\n]+@[^\r\n]+$/.test(value) && (UNUSUAL.test(value) || PLAIN_ADDRESS.test(value))
      ? null
      : message;

/** Some spreadsheets save 260977123456 as "2.60977E+11", which would take the place of the real number. */
export const isCutShort = (value: string): boolean => /^\d([.,]\d+)?e\+\d+$/i.test(value.trim());
