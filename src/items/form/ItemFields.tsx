import type { ReactNode } from 'react';
import { useIsStoreOwner } from '../../state/accessRights';
import { useCurrency } from '../../state/openStore';
import type { Amount, BusinessItem } from '../../state/records';
import { Field, type Form, SectionTitle, SurfaceCard, TextField, ThemedDropdown } from '../../ui';
import { pricePointProblem } from '../../ui/text/typedNumbers';
import { BUSINESS_ITEM_TYPES } from '../businessItem';
import { BarcodeField } from '../fields/BarcodeField';
import { ClassificationCodeSelect } from '../fields/ClassificationCodeSelect';
import { MeasurementSelect } from '../fields/MeasurementSelect';
import { SellingPriceBreakdown } from '../price/SellingPriceBreakdown';
import type { TaxType } from '../taxTypes';
import { PriceFields } from './PriceFields';
import { textOf } from './textOf';

interface ItemFieldsProps {
  form: Form<BusinessItem>;
  itemWord: string;
  taxTypes: TaxType[];
  /** The section on stock, which differs between a new and a stored item. */
  children: ReactNode;
}

/** A refused price has no tax and no profit. */
const unlessRefused = (price: Amount | null | undefined) =>
  pricePointProblem(price) ? null : price;

/** What is asked of every item, new or stored. */
export function ItemFields({ form, itemWord, taxTypes, children }: ItemFieldsProps) {
  const isOwner = useIsStoreOwner();
  const currency = useCurrency();
  const { values, errors, change } = form;
  return (
    <>
      <SectionTitle>Basic Details</SectionTitle>
      <SurfaceCard>
        <TextField
          label={`${itemWord} Name`}
          maxLength={100}
          {...textOf(form, 'businessItemName')}
        />
        <Field label="Measurement Unit" error={errors.businessItemMeasurementUnit}>
          <MeasurementSelect
            value={values.businessItemMeasurementUnit}
            onChange={(code) => change({ businessItemMeasurementUnit: code })}
          />
        </Field>
        <Field label="Item Type">
          <ThemedDropdown
            data={BUSINESS_ITEM_TYPES}
            labelField="label"
            valueField="code"
            value={Number(values.businessItemType)}
            placeholder="Select item type"
            accessibilityLabel="Item Type"
            maxHeight={300}
            onChange={({ code }) => change({ businessItemType: code })}
          />
        </Field>
      </SurfaceCard>

      <SectionTitle>Pricing</SectionTitle>
      <SurfaceCard>
        <PriceFields form={form} />
      </SurfaceCard>

      <SectionTitle>Identifiers</SectionTitle>
      <SurfaceCard>
        <TextField label="SKU" isCode maxLength={30} {...textOf(form, 'businessItemSku')} />
        <BarcodeField maxLength={50} {...textOf(form, 'businessItemBarcode')} />
      </SurfaceCard>

      <SectionTitle>Tax & Classification</SectionTitle>
      <SurfaceCard>
        <Field label="Applicable Tax" error={errors.businessItemApplicableTax}>
          <ThemedDropdown
            data={taxTypes}
            labelField="label"
            valueField="code"
            value={values.businessItemApplicableTax}
            placeholder={values.businessItemApplicableTax || 'Select tax type'}
            accessibilityLabel="Applicable Tax"
            maxHeight={300}
            onChange={({ code }) => change({ businessItemApplicableTax: code })}
          />
        </Field>
        <SellingPriceBreakdown
          sellingPrice={unlessRefused(values.businessItemSellingPrice)}
          taxCode={values.businessItemApplicableTax}
          costPrice={isOwner ? unlessRefused(values.businessItemCostPrice) : null}
          currency={currency}
          showProfit={isOwner}
        />
        <Field label="Classification (ZRA)">
          <ClassificationCodeSelect
            value={values.businessItemClassCode}
            onChange={(code) => change({ businessItemClassCode: code })}
          />
        </Field>
      </SurfaceCard>

      <SectionTitle>Stock Tracking</SectionTitle>
      <SurfaceCard>{children}</SurfaceCard>
    </>
  );
}
