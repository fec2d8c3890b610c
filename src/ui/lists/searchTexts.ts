/** Gives the records' texts in lower case, made once: a key typed over 20,000 items must not wait for them. */
export function searchTexts<T>(records: readonly T[], textOf: (record: T) => string) {
  let texts: string[] | undefined;
  return (): readonly string[] => {
    texts ??= records.map((record) => textOf(record).toLowerCase());
    return texts;
  };
}
