import { useMemo } from 'react';
import { useOpenStore } from '../state/openStore';
import type { StoreType } from '../state/records';

interface BusinessItemLabels {
  /** The store type's own words: "medicine" in a pharmacy. */
  singular: string;
  plural: string;
  /** The same in title case. */
  singularTitle: string;
  pluralTitle: string;
}

const titleCase = (text: string) =>
  text
    .split(' ')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');

export function businessItemLabels(storeType: StoreType | null | undefined): BusinessItemLabels {
  const singular = storeType?.storeTypeBusinessItemSingular || 'Business Item';
  const plural = storeType?.storeTypeBusinessItemPlural || 'Business Items';
  return {
    singular,
    plural,
    singularTitle: titleCase(singular),
    pluralTitle: titleCase(plural),
  };
}

/** What the open store calls the things it sells. */
export function useBusinessItemLabels(): BusinessItemLabels {
  const storeType = useOpenStore()?.storeType;
  return useMemo(() => businessItemLabels(storeType), [storeType]);
}
