/*
 * Has the service check a picked file and passes the checked rows on to the preview screen through
 * the route. The center picker decides whose stock the counts belong to: the same other center
 * goes into the check and into the route. For an owner, the items may be loaded again between the
 * check and the preview, because the preview takes its stored costs from the app's state when it
 * builds its rows.
 */
import { StyleSheet, View } from 'react-native';
import { StorageCenterSelect } from '../../centers/picker/StorageCenterSelect';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { withinTimeLimit } from '../../platform/timeLimit';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useAppSelector } from '../../state/store';
import { Badge, Muted, SectionTitle, useAppNavigation, WAIT_FOR_NEWEST_MS } from '../../ui';
import { type SheetService, SheetStartScreen } from '../../ui/sheetImport';
import { leavesCostOut } from '../import/itemImportRow';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Takes a file with items and has the service check it. Nothing is saved yet. */
export function ImportBusinessItemsScreen() {
  const navigation = useAppNavigation();
  const { singular, plural, pluralTitle } = useBusinessItemLabels();
  // These units are drawn as badges above the upload, so the user can compare the file's units
  // with the codes the app knows.
  const units = useAppSelector((state) => state.zraReference.measurementUnits);
  const isOwner = useIsStoreOwner();
  const { loadBusinessItems } = useAppDataLoader();
  const center = useCenterPicker();
  // Without another center this is empty: the check then gets undefined for the center id, and the
  // route gets null for both id and name.
  const other = center.otherCenter;
  // Used for the note under the picker alone, so it needs a wording for when no center has been
  // picked.
  const centerName = center.picked?.storageCenterName ?? 'this storage center';

  // The order matters: the answer tells whether a cost is left out, and the load has to be awaited
  // before the answer is returned, since returning it lets the review begin. The load is skipped
  // for users who aren't the owner, for a file with all its costs, and for an answer without rows,
  // where the optional chain gives undefined. The time limit keeps a slow load from holding up the
  // review for longer than WAIT_FOR_NEWEST_MS.
  const checkImport: SheetService['checkImport'] = async (storeId, file) => {
    const answer = await BusinessItemService.checkImport(storeId, file, other?.storageCenterId);
    // The review fills in the costs that the file leaves out. Another phone may have bought at new ones.
    if (isOwner && answer.data?.rows?.some(leavesCostOut))
      await withinTimeLimit(loadBusinessItems(storeId), WAIT_FOR_NEWEST_MS);
    // The answer goes back as it came, refusals included, so SheetStartScreen deals with them.
    return answer;
  };

  return (
    <SheetStartScreen
      title={`Import ${pluralTitle}`}
      subtitle={`Add or update ${plural} from an Excel file`}
      instructions={[
        'Download the Excel template below. Pick the unit, tax type, item type and class code from its dropdowns. A CSV file with the same columns works too.',
        `Fill in one ${singular} per row. Name, selling price, measurement unit and tax type are required.`,
        `To change ${plural} you already have, the store owner exports them from the ${plural} list; edit the file and upload it here. A row with an Item Code updates that ${singular}. A row without one adds a new ${singular}.`,
        `Stock Count: on a new ${singular}, the stock it starts with. On an existing ${singular}, the quantity you counted: its stock is set to it (store owner only). Leave it blank to keep the stock as it is. Stop selling while you count, and upload the file before you sell again: sales made in between are not taken off your count.`,
        "You'll review and edit every row before anything is saved.",
      ]}
      reviewLabel="Review Items"
      service={{ getImportTemplate: BusinessItemService.getImportTemplate, checkImport }}
      picksWhileChecking
      onChecked={(rows, draft) =>
        navigation.navigate('ImportBusinessItemsPreviewScreen', {
          rows,
          draft,
          storageCenterId: other?.storageCenterId ?? null,
          storageCenterName: other?.storageCenterName ?? null,
        })
      }
      beforeUpload={
        <>
          <SectionTitle>Supported Measurement Units</SectionTitle>
          <View style={styles.units}>
            {units.map(({ code }) => (
              <Badge key={code} label={code} />
            ))}
          </View>
        </>
      }
      uploadOptions={
        center.showPicker ? (
          <View>
            <StorageCenterSelect label="Counting stock in" {...center} onChange={center.pick} />
            <Muted>
              {`Every Stock Count in the file is ${centerName}'s stock. A new ${singular}'s Stock Count is its opening stock there.`}
            </Muted>
          </View>
        ) : null
      }
    />
  );
}

const styles = StyleSheet.create({
  units: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 20 },
});
