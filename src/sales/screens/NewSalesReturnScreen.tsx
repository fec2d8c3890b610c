import { useEffect } from 'react';
import { isInDoubt } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { linesTotal } from '../../state/money';
import { useCurrency } from '../../state/openStore';
import type { SalesReturnItem } from '../../state/records';
import { store, useAppSelector } from '../../state/store';
import {
  CartScreen,
  hideMessage,
  showMessage,
  useAppNavigation,
  useReadNow,
  useSending,
} from '../../ui';
import { ReturnedSaleBanner } from '../returns/ReturnedSaleBanner';
import {
  fitReturnToSale,
  nothingLeftText,
  SALES_RETURN_DRAFT,
  salesReturnThing,
} from '../returns/returnLines';
import { SalesReturnItemInput } from '../returns/SalesReturnItemInput';

const renderLine = (line: SalesReturnItem, number: number) => (
  <SalesReturnItemInput key={line.salesReturnItemId} line={line} itemNumber={number} />
);

/** How much of a sale comes back. */
export function NewSalesReturnScreen() {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const { referenceSale: sale, salesReturnItems: lines } = useAppSelector(
    (state) => state.newSalesReturnDataSlice,
  );
  const { canUserDo } = useAppAccessControl();
  const { loadSalesReturns } = useAppDataLoader();
  // Whoever may not list the returns is given none, and would forget their own. One that got no answer is looked for
  // when this one is sent.
  const mayRead = canUserDo('salesReturn.list') && !isInDoubt(loadSalesReturns);
  useReadNow(mayRead ? loadSalesReturns : undefined);
  const earlier = useAppSelector((state) => state.salesReturns.salesReturns);
  const { busy } = useSending({ things: [salesReturnThing(sale?.saleId)] });
  useEffect(() => {
    // What is on its way leaves the return with its answer.
    if (earlier && !busy) fitReturnToSale(store);
  }, [earlier, busy]);

  const finish = () => {
    if (!sale) showMessage('Pick the sale being returned first');
    else if (lines.length === 0) {
      showMessage('Keep at least one item on the return, or change the sale');
    } else {
      hideMessage();
      navigation.navigate('CompleteSalesReturnScreen');
    }
  };

  return (
    <CartScreen
      title="New Sales Return"
      onBackPress={navigation.goBack}
      form={sale ? <ReturnedSaleBanner sale={sale} /> : null}
      lines={lines}
      draft={SALES_RETURN_DRAFT}
      renderLine={renderLine}
      {...(sale
        ? {
            emptyTitle: 'Nothing left to return',
            emptyText:
              nothingLeftText(sale, earlier) ??
              'Every line was removed. Change the sale or go back.',
          }
        : {
            emptyTitle: 'No sale selected',
            emptyText: 'Pick the sale the customer is bringing items back from',
          })}
      total={linesTotal(lines)}
      currency={currency}
      actions={[
        {
          icon: sale ? 'swap-horizontal' : 'receipt-text-outline',
          label: sale ? 'Change sale' : 'Find sale',
          onPress: () => navigation.navigate('NewSalesReturnWizard', undefined, { pop: true }),
        },
        { icon: 'content-save-check-outline', label: 'Finish', onPress: finish, primary: true },
      ]}
    />
  );
}
