/*
 * Shows the supplier held in the state as `activeSupplier`, with an edit button for users who may
 * change it. SupplierScreen selects the record and names `loadSuppliers` as what fills it;
 * DetailScreen hands the record to SupplierDetails, which draws a summary and a card of details.
 */
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { Supplier } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  DateUtil,
  DetailRow,
  DetailScreen,
  dayMonthYear,
  paddedId,
  RecordSummary,
  SectionTitle,
  SurfaceCard,
  useAppNavigation,
} from '../../ui';
import { useSupplierRights } from '../suppliers/supplierRights';

/** One supplier. */
export function SupplierScreen() {
  const navigation = useAppNavigation();
  // Without this right the list of actions is empty, so there is no edit button at all rather than
  // a disabled one.
  const { canUpdate } = useSupplierRights();
  const { loadSuppliers } = useAppDataLoader();
  const supplier = useAppSelector((state) => state.suppliersSlice.activeSupplier);
  return (
    <DetailScreen
      title="Supplier"
      kind="supplier"
      record={supplier}
      filledBy={loadSuppliers}
      actions={
        canUpdate
          ? [
              {
                icon: 'pencil',
                label: 'Edit',
                // Goes by the name of the screen alone; no supplier is passed along.
                onPress: () => navigation.navigate('EditSupplierScreen'),
              },
            ]
          : []
      }
    >
      {(shown) => <SupplierDetails supplier={shown} />}
    </DetailScreen>
  );
}

/**
 * Name and date of adding stand in both the summary and the card, and the date goes through two
 * different formatters: `dayMonthYear` above and `DateUtil.toHumanReadable` below. A change to one
 * leaves the other as it is.
 */
const SupplierDetails = ({ supplier }: { supplier: Supplier }) => (
  <>
    <RecordSummary
      icon="account-group"
      code={`Supplier • ${paddedId(supplier.supplierId)}`}
      title={supplier.supplierName}
      facts={[`Added on ${dayMonthYear(supplier.supplierCreatedAt)}`]}
    />
    <SectionTitle style={{ marginTop: 8 }}>Details</SectionTitle>
    <SurfaceCard style={{ paddingVertical: 6 }}>
      <DetailRow label="Supplier Name" value={supplier.supplierName} divider={false} />
      <DetailRow label="Address" value={supplier.supplierAddress} />
      <DetailRow label="Phone" value={supplier.supplierPhone} />
      <DetailRow label="Email" value={supplier.supplierEmail} />
      <DetailRow label="Category" value={supplier.supplierCategory} />
      <DetailRow label="Added on" value={DateUtil.toHumanReadable(supplier.supplierCreatedAt)} />
    </SurfaceCard>
  </>
);
