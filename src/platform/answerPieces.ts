/** The ways to read an answer that tell of each piece as it comes. */
export type PieceReaders = Pick<Response, 'text' | 'blob'>;

/** The phone's own requests tell of pieces as they are. */
export function tellOfPieces(): void {}

const LOOKS_CLOSER_AFTER_MS = 15_000;

async function textInPieces({ body }: Response, onPiece: () => void): Promise<string> {
  const decoder = new TextDecoder();
  const reader = body?.getReader();
  let text = '';
  for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read()) {
    onPiece();
    text += decoder.decode(piece.value, { stream: true });
  }
  return text;
}

/**
 * A phone makes a text of a whole answer beside the app, but of pieces on the thread that also draws. So
 * only an answer that is long in coming is read by them: from then on, the whole text comes out empty.
 */
export function pieceReaders(answer: Response, onPiece: () => void): PieceReaders {
  const { text, blob } = answer;
  return {
    async text() {
      let inPieces = Promise.resolve('');
      const timer = setTimeout(() => {
        inPieces = textInPieces(answer, onPiece);
        inPieces.catch(() => {});
      }, LOOKS_CLOSER_AFTER_MS);
      try {
        return (await text.call(answer)) || (await inPieces);
      } finally {
        clearTimeout(timer);
      }
    },
    blob: () => blob.call(answer),
  };
}
