import { useEffect, useState } from 'react';
import type { ApiEnvelope } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  doneWhen,
  EmptyState,
  FormScreen,
  InfoBanner,
  ProblemDialog,
  readRecord,
  SoftActionButton,
  Spinner,
  tellFailure,
  useAppNavigation,
  useForm,
  useReading,
  useRouteParams,
  useWrite,
} from '../../ui';
import {
  createNewBusinessItem,
  itemBodyForSave,
  TRACKING_BACK_ON_HINT,
  turningTrackingBackOn,
} from '../businessItem';
import { showChangedItem } from '../changedItem';
import { ItemFields } from '../form/ItemFields';
import { ItemPictures } from '../form/ItemPictures';
import { itemChecks } from '../form/itemFormRules';
import { TrackingFields } from '../form/TrackingFields';
import { refreshStockWhenSaved } from '../stockRefresh';
import { getAllowedTaxTypes } from '../taxTypes';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Changes an item as the service holds it now, not as the list remembers it. */
export function EditBusinessItemScreen() {
  const navigation = useAppNavigation();
  const { businessItemId } = useRouteParams('EditBusinessItemScreen');
  const { refreshStock } = useAppDataLoader();
  const { singularTitle: itemWord } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStoreId();
  const taxProfile = useAppSelector((state) => state.zra.taxProfile);
  const form = useForm<BusinessItem>(createNewBusinessItem, itemChecks(itemWord));
  const { busy, run, leave } = useWrite();
  const [failure, setFailure] = useState<string | null>(null);
  const { values, fill } = form;

  const {
    data: loaded,
    error,
    reload,
  } = useReading({
    question: `${storeId}:${businessItemId}`,
    read: async () => {
      const answer = await BusinessItemService.getBusinessItem(storeId, businessItemId);
      return readRecord(answer, 'businessItem', 'The item could not be loaded.');
    },
    failure: 'Failed to load business item',
  });
  useEffect(() => {
    if (loaded) fill(loaded);
  }, [loaded, fill]);

  const saveChanges = () => {
    if (!loaded || !form.check()) return;
    const body = itemBodyForSave({ ...values, storeId }, isOwner);
    const saved = async (answer: ApiEnvelope<{ businessItem: BusinessItem }>) => {
      refreshStockWhenSaved(answer, storeId, refreshStock);
      if (answer.data?.businessItem) await showChangedItem(storeId, answer.data.businessItem);
    };
    void run(() => BusinessItemService.updateBusinessItem(storeId, { ...body, businessItemId }), {
      judge: doneWhen(({ success }) => success === true),
      done: async (answer) => {
        await saved(answer);
        await leave(navigation.goBack);
      },
      ...tellFailure({
        refused: 'The changes could not be saved. Please try again.',
        unknown: 'The changes could not be saved. Check your connection and try again.',
        log: 'Could not save the item',
        tell: setFailure,
      }),
      late: saved,
    });
  };

  const trackingIsBackOn = turningTrackingBackOn(
    loaded?.businessItemStockTrackingEnabled,
    values.businessItemStockTrackingEnabled,
  );
  return (
    <FormScreen title={`Edit ${itemWord}`} onBackPress={navigation.goBack}>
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
        loading={busy}
        disabled={busy || !loaded}
        onPress={saveChanges}
      />
      <ProblemDialog
        problem={failure === null ? null : { title: 'Changes not saved', text: failure }}
        onClose={() => setFailure(null)}
      />
    </FormScreen>
  );
}
