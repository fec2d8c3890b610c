import { ScrollView, StyleSheet } from 'react-native';
import { useIsStoreOwner } from '../../state/accessRights';
import { useCurrency, useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import {
  ACCOUNTING_SYNC_LABEL,
  syncsToAccounting,
  useShowAccountingSync,
} from '../../tax/accountingSync';
import { DateUtil, paddedId, RecordSummary, SectionTitle, SurfaceCard, ValueRows } from '../../ui';
import { itemTypeLabel, sellingPriceText } from '../businessItem';
import { ItemPicture } from '../form/ItemPictures';
import { useItemPictures } from '../itemPictures';
import { SellingPriceBreakdown } from '../price/SellingPriceBreakdown';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** All there is to know of an item. Its amounts are shown as they are stored. */
export function ItemDetails({ item }: { item: BusinessItem }) {
  const { singularTitle: itemWord } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const showsSync = useShowAccountingSync();
  const currency = useCurrency();
  const { pictures } = useItemPictures(useOpenStoreId(), item.businessItemId);
  const cost = isOwner ? item.businessItemCostPrice : null;
  const tax = item.businessItemApplicableTax;

  const rows: ([label: string, value: unknown] | false)[] = [
    [`${itemWord} Name`, item.businessItemName],
    ['Selling Price', sellingPriceText(currency, item)],
    isOwner && ['Cost Price', `${currency} ${cost ?? 0}`],
    ['Measurement Unit', item.businessItemMeasurementUnit],
    ['SKU', item.businessItemSku || '—'],
    [`${itemWord} Barcode`, item.businessItemBarcode || '—'],
    ['Stock Warning Qty', item.businessItemStockLevelWarningQty],
    ['Current Stock Level', item.stockLevel],
    ['Type', itemTypeLabel(item.businessItemType)],
    ['Status', item.businessItemStatus],
    Boolean(tax) && ['Applicable Tax', tax],
    Boolean(item.businessItemZraSyncStatus) && ['ZRA Sync Status', item.businessItemZraSyncStatus],
    showsSync && [
      ACCOUNTING_SYNC_LABEL,
      syncsToAccounting(item.businessItemAccountingSyncEnabled) ? 'Yes' : 'No',
    ],
    [`${itemWord} added on`, DateUtil.toHumanReadable(item.businessItemCreatedAt)],
  ];
  return (
    <>
      <RecordSummary
        icon="inbox-multiple"
        code={`${itemWord} • ${paddedId(item.businessItemId)}`}
        title={item.businessItemName}
        amount={sellingPriceText(currency, item)}
        facts={[
          `Reorder • ${item.businessItemStockLevelWarningQty ?? ''}`,
          `Stock • ${item.stockLevel ?? ''} ${item.businessItemMeasurementUnit ?? ''}`,
        ]}
      />
      {pictures.length > 0 ? (
        <>
          <SectionTitle>Images</SectionTitle>
          <ScrollView horizontal style={styles.strip} contentContainerStyle={styles.pictures}>
            {pictures.map((picture) => (
              <ItemPicture key={picture.businessItemImageId} picture={picture} />
            ))}
          </ScrollView>
        </>
      ) : null}
      <SectionTitle>Details</SectionTitle>
      <SurfaceCard>
        <ValueRows
          rows={rows.flatMap((row) =>
            row ? [{ label: row[0], value: String(row[1] ?? '') }] : [],
          )}
        />
      </SurfaceCard>
      {tax ? (
        <>
          <SectionTitle>Pricing & Tax</SectionTitle>
          <SellingPriceBreakdown
            sellingPrice={item.businessItemSellingPrice}
            taxCode={tax}
            costPrice={cost}
            currency={currency}
            showProfit={isOwner}
          />
        </>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  strip: { marginBottom: 16 },
  pictures: { gap: 12 },
});
