/*
 * Draws one import row as a card of editable cells. It keeps no copy of the row: each edit goes
 * out through onChange with the row's id, and the changed row comes back as a prop. Errors, units,
 * tax types and the owner's rights all come from `limits`. Being memoized, a card skips rendering
 * only while its props stay identical, so callers need to pass stable callbacks and keep untouched
 * rows as the same objects.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { syncsToAccounting } from '../../tax/accountingSync';
import { Icon, Pressable, Strong, ThemedDropdown, useGlass } from '../../ui';
import { type RowChange, SheetCell, SheetField, SheetRowCard } from '../../ui/sheetImport';
import { BUSINESS_ITEM_TYPES, DEFAULT_BUSINESS_ITEM_TYPE } from '../businessItem';
import { getTaxLabel } from '../taxTypes';
import { FlagCell } from './FlagCell';
import { CELL_FIELDS, type ItemImportField, type ItemImportRow } from './itemImportRow';
import { StockCountField } from './StockCountField';
import type { ImportLimitsInUse } from './useImportLimits';

interface ImportItemCardProps {
  row: ItemImportRow;
  position: number;
  limits: ImportLimitsInUse;
  showsSync: boolean;
  /**
   * A change with a field and a text edits that cell; one with the row's id alone removes the row.
   */
  onChange: (change: RowChange<ItemImportField>) => void;
  onPickClass: (rowId: string) => void;
}

/**
 * Cells hold texts, so the codes are made texts as well to match them in the dropdown.
 */
const ITEM_TYPES = BUSINESS_ITEM_TYPES.map(({ code, label }) => ({ code: String(code), label }));

const defaultType = `${ITEM_TYPES.find(({ code }) => code === String(DEFAULT_BUSINESS_ITEM_TYPE))?.label} (default)`;

/**
 * A new item always has a count. An update has one if its current stock is known, the file gives a
 * count, or there is an error to mend. A current stock of "0" is a text and not null, so it shows
 * the field.
 */
const showsCount = (row: ItemImportRow, error: string | undefined): boolean =>
  row.action === 'create' ||
  row.currentStock !== null ||
  row.stockLevel.trim() !== '' ||
  error !== undefined;

/** One item of the file, to be mended or removed. */
export const ImportItemCard = memo(function ImportItemCard({
  row,
  position,
  limits,
  showsSync,
  onChange,
  onPickClass,
}: ImportItemCardProps) {
  const glass = useGlass();
  const errors = limits.errorsOf(row);
  const isNew = row.action === 'create';
  const countIsShown = showsCount(row, errors.stockLevel);
  // Where a condition doesn't hold, the entry is `false`, which matches no field name. The stock
  // count needs no entry although its cell can be missing, because that happens only when it has
  // no error to show.
  const hidden = [
    !limits.isOwner && 'businessItemCostPrice',
    !showsSync && 'businessItemAccountingSyncEnabled',
  ];

  // Spread into a field, this ties value, error and edits to the same column, so they can't get
  // mixed up between cells.
  const cell = (field: ItemImportField) => ({
    value: row[field],
    error: errors[field],
    onChange: (text: string) => onChange({ rowId: row.rowId, field, text }),
  });
  // `unknown` stands in as the placeholder when the value is none of the choices, so a wrong unit
  // such as "boxx" stays readable beside its error. The search box comes with more than 15
  // choices: 15 have none, 16 have one.
  const choice = (
    field: ItemImportField,
    label: string,
    data: readonly { code: string; label: string }[],
    unknown = row[field],
  ) => (
    <SheetCell label={label} error={errors[field]}>
      <ThemedDropdown
        data={data}
        labelField="label"
        valueField="code"
        value={row[field]}
        placeholder={unknown}
        accessibilityLabel={label}
        search={data.length > 15}
        onChange={({ code }) => onChange({ rowId: row.rowId, field, text: code })}
      />
    </SheetCell>
  );

  // Track Stock reads a blank as on, since only "0" turns it off. Cost price and accounting sync
  // are left out both as cells here and from shownFields, and the two have to agree.
  return (
    <SheetRowCard
      position={position}
      fileRow={row.row}
      updates={isNew ? undefined : row.businessItemId}
      messages={errors}
      codeField="businessItemId"
      shownFields={CELL_FIELDS.filter((field) => !hidden.includes(field))}
      onRemove={() => onChange({ rowId: row.rowId })}
    >
      <SheetField label="Name *" {...cell('businessItemName')} />
      <View style={styles.pair}>
        <SheetField
          label="Selling Price *"
          keyboardType="numeric"
          style={styles.half}
          {...cell('businessItemSellingPrice')}
        />
        {limits.isOwner ? (
          <SheetField
            label="Cost Price"
            keyboardType="numeric"
            style={styles.half}
            {...cell('businessItemCostPrice')}
          />
        ) : null}
      </View>
      {choice('businessItemMeasurementUnit', 'Measurement Unit *', limits.units)}
      {choice(
        'businessItemApplicableTax',
        'Tax Type *',
        limits.taxTypes,
        getTaxLabel(row.businessItemApplicableTax) || row.businessItemApplicableTax,
      )}
      {choice(
        'businessItemType',
        'Item Type',
        ITEM_TYPES,
        isNew && row.businessItemType === '' ? defaultType : row.businessItemType,
      )}
      <SheetCell label="Class Code" error={errors.businessItemClassCode}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Class Code"
          onPress={() => onPickClass(row.rowId)}
          style={[
            styles.classCode,
            { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
          ]}
        >
          <Strong style={styles.half}>{row.businessItemClassCode}</Strong>
          <Icon name="magnify" size={20} color={glass.mutedFg} />
        </Pressable>
      </SheetCell>
      <SheetField
        label="Barcode"
        isCode
        autoCapitalize="none"
        autoCorrect={false}
        {...cell('businessItemBarcode')}
      />
      <FlagCell
        label="Track Stock"
        {...cell('businessItemStockTrackingEnabled')}
        isOn={row.businessItemStockTrackingEnabled !== '0'}
        isNew={isNew}
        fixed
      />
      {showsSync ? (
        <FlagCell
          label="Sync to Accounting"
          {...cell('businessItemAccountingSyncEnabled')}
          isOn={syncsToAccounting(row.businessItemAccountingSyncEnabled)}
          isNew={isNew}
        />
      ) : null}
      <View style={styles.pair}>
        {countIsShown ? (
          <StockCountField
            row={row}
            isOwner={limits.isOwner}
            style={styles.half}
            {...cell('stockLevel')}
          />
        ) : null}
        <SheetField
          label="Low Stock Warning"
          keyboardType="numeric"
          style={styles.half}
          {...cell('businessItemStockLevelWarningQty')}
        />
      </View>
    </SheetRowCard>
  );
});

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
  classCode: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 12,
    minHeight: 48,
    paddingHorizontal: 12,
  },
});
