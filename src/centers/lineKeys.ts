let lines = 0;

/** Names a line on screen and in its messages, for as long as the app runs. */
export function newLineKey(): string {
  lines += 1;
  return `line-${Date.now()}-${lines}`;
}
