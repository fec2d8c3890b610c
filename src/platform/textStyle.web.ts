/** A phone's browser writes selected text in black, which can't be read on a dark ground. */
export function keepColorOfSelectedText(): void {
  const style = document.createElement('style');
  style.textContent = '::selection { color: currentColor; background: rgba(59, 130, 246, 0.4) }';
  document.head.append(style);
}
