/** What a phone does with every text by itself. */
const STYLES = `
  /* A phone's browser writes selected text in black, which can't be read on a dark ground. */
  ::selection { color: currentColor; background: rgba(59, 130, 246, 0.4) }
  /* Browsers let a long word push what stands beside it off the screen. */
  * { overflow-wrap: anywhere !important }
`;

export function showTextsAsOnPhones(): void {
  const style = document.createElement('style');
  style.textContent = STYLES;
  document.head.append(style);
  keepUntranslated();
}

/** A translated page no longer follows the app: what changes later stands in the old text. */
function keepUntranslated(): void {
  document.documentElement.translate = false;
  // This one keeps the browser from offering it.
  const meta = document.createElement('meta');
  meta.name = 'google';
  meta.content = 'notranslate';
  document.head.append(meta);
}
