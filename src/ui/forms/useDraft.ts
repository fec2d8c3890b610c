import { useCallback, useRef } from 'react';
import { changeDraft, endDraft } from '../../state/slices/draftsSlice';
import { store, useAppSelector } from '../../state/store';

/**
 * What is chosen and typed for a record that takes more than one step. It outlives its screens: whoever goes back for
 * a forgotten item finds all of it again. `start` is worked out anew at each drawing, and holds for whatever the user
 * hasn't touched. Whoever records the draft, or gives it up, ends it with `endDraft`, so that nothing goes over to
 * the next one; leaving the store ends them all.
 */
export function useDraft<Values extends object>(name: string, start: Values) {
  const touched = useAppSelector(({ drafts }) => drafts.touched[name]) as
    | Partial<Values>
    | undefined;
  const started = useRef(start);
  started.current = start;
  return {
    values: { ...start, ...touched },
    change: useCallback(
      (changes: Partial<Values>) => void store.dispatch(changeDraft({ name, changes })),
      [name],
    ),
    /** What it holds by now, which a drawing may not show yet. */
    latest: useCallback(
      (): Values => ({ ...started.current, ...store.getState().drafts.touched[name] }),
      [name],
    ),
  };
}

/** To end a draft that is being sent: what is changed before its late answer comes belongs to the next record. */
export function endingDraft(name: string): () => void {
  const draftOf = () => store.getState().drafts.touched[name];
  const sent = draftOf();
  return () => {
    if (draftOf() === sent) store.dispatch(endDraft(name));
  };
}
