import { memo, type ReactNode } from 'react';
import { useCurrency } from '../../state/openStore';
import type { Sale } from '../../state/records';
import { setActiveSale } from '../../state/slices/saleSlice';
import { store } from '../../state/store';
import {
  paddedId,
  RecordCard,
  saleCustomerName,
  saleDateTime,
  salePaymentLabel,
  shortRecordTotal,
  useAppNavigation,
} from '../../ui';
import { SaleStatusPills } from './SaleStatusPills';

interface Props {
  sale: Sale;
  /** In place of opening the sale. */
  onPress?: (sale: Sale) => void;
  /** Given: the card opens and closes over its children. */
  open?: boolean;
  children?: ReactNode;
}

export const salePaymentText = (sale: Sale): string | null =>
  sale.paymentMethod ? `Paid by • ${salePaymentLabel(sale)}` : null;

export const SaleCard = memo(function SaleCard({ sale, onPress, open, children }: Props) {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const show = () => {
    store.dispatch(setActiveSale(sale));
    navigation.navigate('SaleScreen');
  };
  return (
    <RecordCard
      icon="cash-100"
      code={`Sale • ${paddedId(sale.saleId)}`}
      codeNote={`Items • ${sale.saleItems?.length ?? 0}`}
      lines={[
        `Customer • ${saleCustomerName(sale)}`,
        `Sold By • ${sale.saleMadeByPerson ?? ''}`,
        salePaymentText(sale),
      ]}
      tags={<SaleStatusPills sale={sale} />}
      note={`Sold On • ${saleDateTime(sale.saleCreatedAt)}`}
      amount={shortRecordTotal(sale.saleItems, currency)}
      onPress={onPress ? () => onPress(sale) : show}
      open={open}
    >
      {children}
    </RecordCard>
  );
});
