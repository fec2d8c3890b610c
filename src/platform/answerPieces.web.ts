import type { PieceReaders } from './answerPieces';

export function pieceReaders(answer: Response, onPiece: () => void): PieceReaders {
  async function blob(): Promise<Blob> {
    const reader = answer.body?.getReader();
    const pieces: Uint8Array<ArrayBuffer>[] = [];
    for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read()) {
      onPiece();
      pieces.push(piece.value);
    }
    return new Blob(pieces, { type: answer.headers.get('Content-Type') ?? '' });
  }
  return { blob, text: async () => (await blob()).text() };
}
