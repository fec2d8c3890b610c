import { useEffect } from 'react';
import { withinTimeLimit } from '../../platform/timeLimit';
import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { updateBusinessItem } from '../../state/slices/businessItemsSlice';
import { useAppSelector } from '../../state/store';
import {
  EmptyState,
  FormScreen,
  InfoBanner,
  ProblemDialog,
  RetryBanner,
  readRecord,
  SoftActionButton,
  Spinner,
  useAppNavigation,
  useForm,
  useReading,
  useRouteParams,
  useSending,
  WAIT_FOR_NEWEST_MS,
} from '../../ui';
import {
  createNewBusinessItem,
  itemBodyForSave,
  TRACKING_BACK_ON_HINT,
  turningTrackingBackOn,
} from '../businessItem';
import { ItemFields } from '../form/ItemFields';
import { ItemPictures } from '../form/ItemPictures';
import { itemChecks, withPlainNumbers, withStoredPrices } from '../form/itemFormRules';
import { TrackingFields } from '../form/TrackingFields';
import { itemThing } from '../itemThings';
import { getAllowedTaxTypes } from '../taxTypes';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Changes an item as the service holds it now, not as the list remembers it. */
export function EditBusinessItemScreen() {
  const navigation = useAppNavigation();
  const { businessItemId } = useRouteParams('EditBusinessItemScreen');
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const { singular, singularTitle: itemWord } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStoreId();
  const taxProfile = useAppSelector((state) => state.zra.taxProfile);
  const form = useForm<BusinessItem>(createNewBusinessItem, itemChecks(itemWord));
  const saving = useSending({ things: [itemThing(storeId, businessItemId)], inPlace: true });
  const { values, fill } = form;

  const read = async () => {
    const answer = await BusinessItemService.getBusinessItem(storeId, businessItemId);
    return withStoredPrices(readRecord(answer, 'businessItem', 'The item could not be loaded.'));
  };
  const {
    data: loaded,
    error,
    loading,
    reload,
  } = useReading({
    // What an earlier save has changed must not be undone by this one.
    question: `${storeId}:${businessItemId}:${saving.heldByEarlier}`,
    read,
    failure: 'Failed to load business item',
  });
  useEffect(() => {
    if (loaded) fill(loaded);
  }, [loaded, fill]);

  const saveChanges = () => {
    if (!loaded || !form.check()) return;
    let sent = form.latest();
    const send = async () => {
      // Typing barcodes and adding pictures takes minutes, in which another phone may have changed the price.
      const newest = await withinTimeLimit(read(), WAIT_FOR_NEWEST_MS);
      if (newest) fill(newest);
      sent = form.latest();
      const body = itemBodyForSave(withPlainNumbers({ ...sent, storeId }), isOwner);
      return BusinessItemService.updateBusinessItem(storeId, { ...body, businessItemId });
    };
    void saving.run(send, {
      done: ({ data }) => {
        void itemsChanged(
          storeId,
          data?.businessItem ? [updateBusinessItem(data.businessItem)] : [],
        );
        return saving.leave(navigation.goBack);
      },
      showsSent: () => form.shows(sent),
      refused: (answer) => ({
        title: 'Changes not saved',
        text: apiErrorText(answer, 'The changes could not be saved. Please try again.'),
      }),
      lost: {
        happened: `The changes to the ${singular} have been saved`,
        look: `look at the ${singular}`,
      },
      lookAgain: () => refreshStock(storeId),
      log: 'Could not save the item',
    });
  };

  const trackingIsBackOn = turningTrackingBackOn(
    loaded?.businessItemStockTrackingEnabled,
    values.businessItemStockTrackingEnabled,
  );
  return (
    <FormScreen title={`Edit ${itemWord}`} onBackPress={navigation.goBack} sending={saving}>
      {loaded ? (
        <>
          <ItemFields
            form={form}
            itemWord={itemWord}
            taxTypes={getAllowedTaxTypes(taxProfile, values.businessItemApplicableTax)}
          >
            <TrackingFields
              form={form}
              hint={
                trackingIsBackOn ? (
                  <InfoBanner icon="clipboard-check-outline">{TRACKING_BACK_ON_HINT}</InfoBanner>
                ) : null
              }
            />
          </ItemFields>
          <ItemPictures storeId={storeId} itemId={businessItemId} />
          <RetryBanner error={error} onRetry={() => void reload()} />
        </>
      ) : error ? (
        <EmptyState
          icon="cloud-alert-outline"
          text={error}
          button={{ label: 'Try again', icon: 'refresh', onPress: () => void reload() }}
        />
      ) : (
        <Spinner />
      )}
      <SoftActionButton
        icon="check"
        label="Save Changes"
        size="lg"
        busy={saving.busy}
        disabled={loading || error !== null || !loaded}
        onPress={saveChanges}
      />
      <ProblemDialog problem={saving.problem} onClose={saving.closeProblem} />
    </FormScreen>
  );
}
