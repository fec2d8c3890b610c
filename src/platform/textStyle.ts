/** The phone keeps the colour of selected text by itself. */
export function keepColorOfSelectedText(): void {}
