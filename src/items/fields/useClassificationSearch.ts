import { useEffect, useState } from 'react';
import { ZraReferenceService } from '../../server/services/ZraReferenceService';
import type { ClassificationCode } from '../../state/records';
import { useReading } from '../../ui';

export const CLASS_SEARCH_MIN_CHARS = 2;
export const CLASS_SEARCH_DEBOUNCE_MS = 350;

export interface ClassificationResult {
  term: string;
  codes: ClassificationCode[];
  /** All that match, of which the codes are the first page. */
  total: number;
  failed: boolean;
}

async function search(term: string): Promise<ClassificationResult> {
  try {
    const { data } = await ZraReferenceService.searchClassificationCodes(term, 1);
    const codes = data?.codes ?? [];
    return { term, codes, total: data?.pagination?.total ?? codes.length, failed: false };
  } catch {
    return { term, codes: [], total: 0, failed: true };
  }
}

/** What the service finds for a term; null while it is asked, and for a term that is too short. */
export function useClassificationSearch(term: string): ClassificationResult | null {
  const [result, setResult] = useState<ClassificationResult | null>(null);

  useEffect(() => {
    if (term !== '' && term.length < CLASS_SEARCH_MIN_CHARS) return;
    let wanted = true;
    const timer = setTimeout(
      async () => {
        const found = await search(term);
        if (wanted) setResult(found);
      },
      term === '' ? 0 : CLASS_SEARCH_DEBOUNCE_MS,
    );
    return () => {
      wanted = false;
      clearTimeout(timer);
    };
  }, [term]);

  return result?.term === term ? result : null;
}

/** The row of a code that was chosen earlier, as far as it is known. */
export function useChosenClassification(
  value: string | null | undefined,
): [ClassificationCode | null, (picked: ClassificationCode) => void] {
  const [remembered, remember] = useState<ClassificationCode | null>(null);
  const isRemembered = remembered?.itemClsCd === value;
  const { data: found } = useReading({
    question: value && !isRemembered ? value : null,
    read: async () => (await ZraReferenceService.searchClassificationCodes(value ?? '', 1)).data,
    failure: 'Could not look for the classification code',
  });
  const known = isRemembered
    ? remembered
    : found?.codes?.find(({ itemClsCd }) => itemClsCd === value);

  return [value ? (known ?? { itemClsCd: value }) : null, remember];
}
