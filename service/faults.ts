import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, Next } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { type Env, Refusal } from './answers';

const KINDS = ['delay', 'refuse', 'error500', 'html', 'no-answer', 'answer-lost'] as const;

/** One way to misbehave on the requests that match. */
export interface Fault {
  /** Any method when absent. */
  method?: string;
  /** Path behind /api/v3, where `*` stands for anything. */
  path: string;
  kind: (typeof KINDS)[number];
  /** How many requests meet it; 1 when absent. */
  times?: number | 'forever';
  /** Length of a delay; for "no-answer", when the connection is cut (else it hangs). */
  ms?: number;
  status?: number;
  body?: unknown;
}

export const isFault = (value: unknown): value is Fault => {
  const fault = value as Partial<Fault> | null;
  return typeof fault?.path === 'string' && KINDS.some((kind) => kind === fault.kind);
};

/** Compares paths behind /api/v3; the query counts only when the pattern names one. */
export const pathMatches = (pattern: string, address: string): boolean => {
  const [wanted = '', asked = ''] = [pattern, address].map((text) =>
    text.replace(/^\/api\/v3/, ''),
  );
  const subject = wanted.includes('?') ? asked : asked.split('?')[0];
  const parts = wanted.split('*').map((part) => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^${parts.join('.*')}$`).test(subject ?? '');
};

/** Takes the first fault that fits the request, and counts it down. */
export const takeFault = (faults: Fault[], method: string, address: string): Fault | undefined => {
  const at = faults.findIndex(
    (fault) =>
      (!fault.method || fault.method.toUpperCase() === method) && pathMatches(fault.path, address),
  );
  const fault = faults[at];
  if (fault && fault.times !== 'forever') {
    fault.times = (fault.times ?? 1) - 1;
    if (fault.times <= 0) faults.splice(at, 1);
  }
  return fault;
};

const wait = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms));

const cut = (c: Context<Env>): Response => {
  c.env.outgoing.destroy();
  return RESPONSE_ALREADY_SENT;
};

/** Lets the route answer, unless a fault answers in its place, delays it or throws its answer away. */
export const misbehave = async (
  c: Context<Env>,
  next: Next,
  fault: Fault | undefined,
): Promise<Response | undefined> => {
  if (!fault) {
    await next();
    return undefined;
  }
  const status = (usual: number) => (fault.status ?? usual) as ContentfulStatusCode;
  switch (fault.kind) {
    case 'delay':
      await wait(fault.ms ?? 1000);
      await next();
      return undefined;
    case 'refuse':
      return c.json(
        fault.body ?? new Refusal(422, 'The service refused this on request.').answer(),
        status(422),
      );
    case 'error500':
      return c.json(fault.body ?? { message: 'Server Error' }, status(500));
    case 'html':
      return c.html(
        typeof fault.body === 'string' ? fault.body : '<h1>502 Bad Gateway</h1>',
        status(502),
      );
    case 'no-answer':
      if (fault.ms === undefined) {
        await new Promise((resolve) => c.env.outgoing.once('close', resolve));
      } else {
        await wait(fault.ms);
      }
      return cut(c);
    case 'answer-lost':
      await next();
      return cut(c);
  }
};
