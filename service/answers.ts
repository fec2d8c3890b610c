import type { HttpBindings } from '@hono/node-server';
import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Session, Store, User, World } from './records';

/** What one user is in one store. */
export interface Member {
  isOwner: boolean;
  role: string;
  roleKey: string;
  name: string;
  features: ReadonlySet<string>;
}

/** What the routes find in their context: the records, and who is asking. */
export interface Env {
  Bindings: HttpBindings;
  Variables: {
    world: World;
    /** Set on signed-in paths. */
    user: User;
    session: Session;
    /** Set on the paths of one store. */
    store: Store;
    member: Member;
    announce: (line: string) => void;
  };
}

export const done = (c: Context<Env>, data: unknown = {}, message = 'Done') =>
  c.json({ success: true, message, data, errors: [] });

/** Thrown by routes and rules alike; the server turns it into the refusal envelope. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    message: string,
    /** Texts for the user or about single rows, and fields that stand beside `success` such as `errorCode`. */
    readonly more: { errors?: (string | object)[]; data?: unknown; [field: string]: unknown } = {},
  ) {
    super(message);
  }

  answer() {
    return {
      success: false,
      message: this.message,
      data: null,
      errors: [this.message],
      ...this.more,
    };
  }
}

export const refuseUnless = (
  allowed: unknown,
  status: ContentfulStatusCode,
  message: string,
): void => {
  if (!allowed) throw new Refusal(status, message);
};
