/** "1,250" for "1250". */
export const groupThousands = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ',');

/** "ZMW −1,234.50". */
export const periodMoney = (amount: number, currency?: string, decimals = 2): string => {
  const digits = Math.abs(amount).toFixed(decimals);
  const [whole = '', fraction] = digits.split('.');
  const sign = amount < 0 && Number(digits) !== 0 ? '−' : '';
  const text = `${sign}${groupThousands(whole)}${fraction ? `.${fraction}` : ''}`;
  return currency ? `${currency} ${text}` : text;
};

/** "1 sale", "1,250 sales". */
export const countLabel = (count: number, singular: string, plural: string): string =>
  `${groupThousands(String(count))} ${count === 1 ? singular : plural}`;

/** "00042": the form in which people read out and search a record's number. */
export const paddedId = (id: unknown): string => String(id ?? '').padStart(5, '0');

/** What the lines of a cart or record come to, not rounded. */
export const linesTotal = (lines: readonly { itemTotal: number }[] | null | undefined): number =>
  (lines ?? []).reduce((sum, line) => sum + Number(line.itemTotal), 0);
