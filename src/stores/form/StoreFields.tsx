import type { KeyboardTypeOptions } from 'react-native';
import {
  getFormattedCountriesForSelect,
  getFormattedCurrenciesForSelect,
} from '../../account/countries';
import { Field, TextField, ThemedDropdown } from '../../ui';
import { currencyForCountry, typedSkuPrefix } from './storeFormRules';
import type { StoreForm } from './useStoreForm';

const countries = getFormattedCountriesForSelect();
const currencies = getFormattedCurrenciesForSelect();

export function StoreNameFields({ form }: { form: StoreForm }) {
  return (
    <>
      <TextField label="Store name" {...form.field('storeName')} />
      <TextField label="Store description" multiline {...form.field('storeDescription')} />
    </>
  );
}

interface Props {
  form: StoreForm;
  tpinKeyboard?: KeyboardTypeOptions;
  skuPrefixHelp: string;
}

/** Where the store is and how it is registered, from its country to the start of its item codes. */
export function StoreDetailFields({ form, tpinKeyboard, skuPrefixHelp }: Props) {
  const { values, errors, change } = form;
  return (
    <>
      <Field label="Country" error={errors.storeCountry}>
        <ThemedDropdown
          data={countries}
          labelField="label"
          valueField="value"
          value={values.storeCountry}
          onChange={({ value }) =>
            change({
              storeCountry: value,
              storeCurrency: currencyForCountry(value, values.storeCurrency),
            })
          }
          placeholder={values.storeCountry || 'Select country'}
          accessibilityLabel="Country"
        />
      </Field>
      <Field label="Trading Currency" error={errors.storeCurrency}>
        <ThemedDropdown
          data={currencies}
          labelField="label"
          valueField="value"
          value={values.storeCurrency}
          onChange={({ value }) => change({ storeCurrency: value })}
          placeholder={values.storeCurrency || 'Select trading currency'}
          accessibilityLabel="Trading Currency"
        />
      </Field>
      <TextField
        label="Store Tpin"
        isCode
        keyboardType={tpinKeyboard}
        {...form.field('storeTpin')}
        value={values.storeTpin ?? ''}
      />
      <TextField label="Store Address" {...form.field('storeAddress')} />
      <TextField
        label="SKU Prefix"
        isCode
        autoCapitalize="characters"
        maxLength={6}
        {...form.field('storeSkuPrefix')}
        onChangeText={(typed) => change({ storeSkuPrefix: typedSkuPrefix(typed) })}
        help={skuPrefixHelp}
      />
    </>
  );
}
