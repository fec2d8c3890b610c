/** The phone shows texts so by itself. */
export function showTextsAsOnPhones(): void {}
