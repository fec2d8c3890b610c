import { useMemo } from 'react';
import { useIsStoreOwner } from '../../state/accessRights';
import { useAppSelector } from '../../state/store';
import type { Messages } from '../../ui/sheetImport';
import { getAllowedTaxTypes } from '../taxTypes';
import type { ItemImportRow } from './itemImportRow';
import { validateImportRow } from './itemImportRules';

/**
 * What the open store lets its rows hold, and what is wrong with one. A row is judged once: of the
 * thousands under review, a keystroke changes a single one.
 */
export function useImportLimits() {
  const isOwner = useIsStoreOwner();
  const taxProfile = useAppSelector((state) => state.zra.taxProfile);
  const measurementUnits = useAppSelector((state) => state.zraReference.measurementUnits);
  return useMemo(() => {
    const taxTypes = getAllowedTaxTypes(taxProfile);
    const limits = {
      units: new Set(measurementUnits.map(({ code }) => code)),
      taxCodes: new Set(taxTypes.map(({ code }) => code)),
      isOwner,
    };
    const judged = new WeakMap<ItemImportRow, Messages>();
    const errorsOf = (row: ItemImportRow): Messages => {
      const known = judged.get(row) ?? validateImportRow(row, limits);
      judged.set(row, known);
      return known;
    };
    return {
      isOwner,
      errorsOf,
      taxTypes,
      units: measurementUnits.map(({ code, codeName }) => ({
        code,
        label: `${codeName} (${code})`,
      })),
    };
  }, [isOwner, taxProfile, measurementUnits]);
}

export type ImportLimitsInUse = ReturnType<typeof useImportLimits>;
