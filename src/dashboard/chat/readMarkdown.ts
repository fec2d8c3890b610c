import { marked, type Token } from 'marked';

/** No person writes deeper than this, and drawing much deeper texts runs out of memory. */
const DEEPEST = 60;

const isShallow = (parts: unknown, left = DEEPEST): boolean => {
  if (typeof parts !== 'object' || parts === null) return true;
  return left > 0 && Object.values(parts).every((part) => isShallow(part, left - 1));
};

/** The parts of a Markdown text, or null where it can only be shown as it is written. */
export function readMarkdown(text: string): Token[] | null {
  try {
    const tokens = marked.lexer(text);
    return isShallow(tokens) ? tokens : null;
  } catch {
    return null;
  }
}
