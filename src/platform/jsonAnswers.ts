/** Reads an answer of JSON. Rejects when it isn't. */
export type JsonReader = (answer: Response) => Promise<unknown>;

export const readJson: JsonReader = async (answer) => JSON.parse(await answer.text());

/**
 * Reads a long list that is loaded again and again. An answer like the last one isn't read anew and gives the
 * very same records, so that nothing of them is drawn or saved a second time.
 */
export function repeatedJsonReader(): JsonReader {
  let last: { text: string; value: unknown } = { text: '', value: null };
  return async (answer) => {
    const text = await answer.text();
    if (text !== last.text) last = { text, value: JSON.parse(text) };
    return last.value;
  };
}
