import { Fragment, type ReactNode } from 'react';

/** Draws the parts of a message. They never change places, so their places are their keys. */
export const inOrder = <T,>(
  parts: readonly T[],
  draw: (part: T, place: number) => ReactNode,
): ReactNode => parts.map((part, place) => <Fragment key={place}>{draw(part, place)}</Fragment>);
