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

export function StoreNameFields({ form: { values, wrong, change } }: { form: StoreForm }) {
  return (
    <>
      <TextField
        label="Store name"
        value={values.storeName}
        onChangeText={(storeName) => change({ storeName })}
        error={wrong.storeName && 'Store name is required'}
      />
      <TextField
        label="Store description"
        multiline
        value={values.storeDescription}
        onChangeText={(storeDescription) => change({ storeDescription })}
        error={wrong.storeDescription && 'Store description is required'}
      />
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
  const { values, wrong, change } = form;
  return (
    <>
      <Field label="Country" error={wrong.storeCountry && 'Store country is required'}>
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
      <Field label="Trading Currency" error={wrong.storeCurrency && 'Store currency is required'}>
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
        keyboardType={tpinKeyboard}
        value={values.storeTpin ?? ''}
        onChangeText={(storeTpin) => change({ storeTpin })}
        error={wrong.storeTpin && 'TPIN must be exactly 10 digits'}
      />
      <TextField
        label="Store Address"
        value={values.storeAddress}
        onChangeText={(storeAddress) => change({ storeAddress })}
        error={wrong.storeAddress && 'Store address is required'}
      />
      <TextField
        label="SKU Prefix"
        autoCapitalize="characters"
        maxLength={6}
        value={values.storeSkuPrefix}
        onChangeText={(typed) => change({ storeSkuPrefix: typedSkuPrefix(typed) })}
        error={wrong.storeSkuPrefix && 'Use 2 to 6 letters or digits'}
        help={skuPrefixHelp}
      />
    </>
  );
}
