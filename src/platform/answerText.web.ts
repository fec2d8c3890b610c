/**
 * `answer.text()` takes in the answer on the page's main thread: a large shop's items block it for most of a
 * second on a cheap phone. A blob is put together outside the page.
 */
export const answerText = async (answer: Response): Promise<string> => (await answer.blob()).text();
