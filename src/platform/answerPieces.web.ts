import type { PieceReaders } from './answerPieces';

/** What is told of the pieces of each answer that is still coming. */
const coming = new WeakMap<Response, { onPiece: () => void }>();

function headersOf(request: XMLHttpRequest): Headers {
  const headers = new Headers();
  for (const line of request.getAllResponseHeaders().split('\r\n')) {
    const end = line.indexOf(':');
    if (end > 0) headers.append(line.slice(0, end), line.slice(end + 1).trim());
  }
  return headers;
}

/** Gives the answer as soon as it begins, as `fetch` does. */
function read(address: string, { headers, signal }: RequestInit): Promise<Response> {
  return new Promise((begin, fail) => {
    const request = new XMLHttpRequest();
    const pieces = { onPiece: () => {} };
    const whole = new Promise<Blob>((end, lose) => {
      request.onload = () => end(request.response);
      request.onerror = () => lose(new TypeError('The request was lost'));
      request.onabort = () => lose(new DOMException('The request was aborted', 'AbortError'));
    });
    whole.catch(fail);
    request.onprogress = () => pieces.onPiece();
    request.onreadystatechange = async () => {
      if (request.readyState !== XMLHttpRequest.HEADERS_RECEIVED) return;
      const { status } = request;
      const told = { status, headers: headersOf(request) };
      // The others are short, and some are read twice.
      if (status !== 200) {
        // Some, such as a 204, may not even have an empty body.
        const take = (body: Blob) => begin(new Response(body.size > 0 ? body : null, told));
        return whole.then(take, fail);
      }
      const text = async () => (await whole).text();
      const answer = Object.assign(new Response(null, told), { blob: () => whole, text });
      coming.set(answer, pieces);
      begin(answer);
    };
    request.open('GET', address);
    request.responseType = 'blob';
    new Headers(headers).forEach((value, name) => {
      request.setRequestHeader(name, value);
    });
    signal?.addEventListener('abort', () => request.abort());
    request.send();
  });
}

/**
 * Only the browser's older way to ask tells of pieces without handing them over, which would keep a cheap phone
 * busy for seconds when a large shop's lists come.
 */
export function tellOfPieces(): void {
  const { fetch } = window;
  window.fetch = (input, init) => {
    const isPlainRead = typeof input === 'string' && init?.signal && init.method === 'GET';
    return isPlainRead ? read(input, init) : fetch(input, init);
  };
}

export function pieceReaders(answer: Response, onPiece: () => void): PieceReaders {
  const { text, blob } = answer;
  const pieces = coming.get(answer);
  if (pieces) pieces.onPiece = onPiece;
  return { text: text.bind(answer), blob: blob.bind(answer) };
}
