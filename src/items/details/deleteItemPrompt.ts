type Text = string | null | undefined;

const word = (given: Text, otherwise: string) => (given || otherwise).trim().toLowerCase();

/** The question before an item is deleted, in the store's own words. */
export function deleteItemPrompt(name: Text, singular: Text, plural: Text) {
  const item = word(singular, 'Product');
  const shownName = name?.trim();
  const subject = shownName ? `"${shownName}"` : `This ${item}`;
  return {
    title: `Delete this ${item}?`,
    message: `${subject} will be taken off your ${word(plural, 'Products')} and can't be sold any more. Its pictures and stock history go too. You can't undo this.`,
    okText: 'Delete',
    cancelText: 'Cancel',
  };
}
