/*
 * Shows an item's pictures in a horizontal strip and sends every addition and deletion to the
 * service by itself. The list comes from useItemPictures; ids deleted here are kept in local state
 * and filtered out of it. Adding has one sending state and problem dialog for the whole strip,
 * while each tile has its own. Both changes report through itemPicturesChanged, and reload serves
 * where an answer leaves the outcome open.
 */
import { useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { systemAlert } from '../../platform/alert';
import { appendFile } from '../../platform/formFile';
import { logFailure } from '../../platform/log';
import { pickPicture } from '../../platform/pictures';
import type { ApiEnvelope } from '../../server/envelope';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import type { RecordId } from '../../state/ids';
import type { BusinessItemImage } from '../../state/records';
import {
  Button,
  IconTile,
  type Problem,
  ProblemDialog,
  SectionTitle,
  SoftActionButton,
  SurfaceCard,
  useGlass,
  useSending,
} from '../../ui';
import { itemPicturesChanged, useItemPictures } from '../itemPictures';

/**
 * Shared by the placeholder tile, the pictures and the strip's minimum height (100 + 44 = 144), so
 * the three stay in step when it changes.
 */
const PICTURE_SIZE = 100;

const refusal = ({ message, errors }: ApiEnvelope): Problem => {
  // Anything but an array counts as no errors, and a first entry that isn't a string gives an
  // empty text. With the message "Not saved" and the errors ["Too large", "Wrong type"], the title
  // is "Not saved" and the text "Too large"; the second error isn't shown.
  const [first]: unknown[] = Array.isArray(errors) ? errors : [];
  return { title: message ?? 'Error', text: typeof first === 'string' ? first : '' };
};

/**
 * Takes what addImage throws, such as a failure to pick the picture or put it into the form,
 * before anything is sent. An answer that refuses the picture goes through `refusal` to the dialog
 * instead.
 */
const pickingFailed = (error: unknown) => {
  logFailure('Failed to upload image', error);
  void systemAlert({ title: 'Error', message: 'Failed to upload image. Please try again.' });
};

interface ItemPicturesProps {
  storeId: RecordId;
  itemId: RecordId;
}

/** An item's pictures. Each is added or deleted at once, whatever becomes of the form around them. */
export function ItemPictures({ storeId, itemId }: ItemPicturesProps) {
  const { pictures, reload } = useItemPictures(storeId, itemId);
  const adding = useSending({ things: [`picture:${storeId}:${itemId}`], inPlace: true });
  // Ids are only ever added, through an updater, so deletions that end side by side don't
  // overwrite each other.
  const [deleted, setDeleted] = useState<RecordId[]>([]);
  // A list that still holds a deleted picture doesn't bring it back: pictures 4, 5 and 6 with 5
  // deleted show as 4 and 6.
  const shown = pictures.filter(({ businessItemImageId: id }) => !deleted.includes(id));

  const addImage = async () => {
    const picture = await pickPicture({ quality: 0.8, crop: true });
    // Without a picture it ends quietly: nothing is sent and no message appears.
    if (!picture) return;
    const form = new FormData();
    // Awaited before the upload starts, so that the form already holds the file. An empty name or
    // type gets the default too, not just a missing one.
    await appendFile(form, 'image', {
      uri: picture.uri,
      name: picture.fileName || 'image.jpg',
      type: picture.mimeType || 'image/jpeg',
    });
    await adding.run(() => BusinessItemService.uploadBusinessItemImage(storeId, itemId, form), {
      done: itemPicturesChanged,
      refused: refusal,
      lost: { happened: 'The picture has been added', look: 'look at the pictures' },
      lookAgain: reload,
      log: 'Failed to upload image',
    });
  };

  return (
    <>
      <SectionTitle>Images</SectionTitle>
      <SurfaceCard style={styles.card}>
        {/* Pictures come late. Without their room, a button to delete one would take the place of one below. */}
        <ScrollView
          horizontal
          keyboardShouldPersistTaps="handled"
          style={styles.room}
          contentContainerStyle={styles.strip}
        >
          {shown.length === 0 ? <IconTile icon="image-outline" size={PICTURE_SIZE} /> : null}
          {shown.map((picture) => (
            <StoredPicture
              key={picture.businessItemImageId}
              picture={picture}
              storeId={storeId}
              onDeleted={(id) => setDeleted((before) => [...before, id])}
              onUnclear={reload}
            />
          ))}
        </ScrollView>
        <SoftActionButton
          icon="image-plus"
          label="Add Image"
          busy={adding.busy}
          onPress={() => void addImage().catch(pickingFailed)}
        />
      </SurfaceCard>
      <ProblemDialog problem={adding.problem} onClose={adding.closeProblem} />
    </>
  );
}

interface StoredPictureProps {
  picture: BusinessItemImage;
  storeId: RecordId;
  onDeleted: (id: RecordId) => void;
  onUnclear: () => Promise<void>;
}

/** Sends for itself, so that several can be deleted side by side. */
function StoredPicture({ picture, storeId, onDeleted, onUnclear }: StoredPictureProps) {
  const glass = useGlass();
  const deleting = useSending({ inPlace: true });
  const id = picture.businessItemImageId;
  const deleteImage = () =>
    void deleting.run(() => BusinessItemService.deleteBusinessItemImage(storeId, id), {
      // The id is noted first, which hides the tile without waiting for the list to be read again.
      done: () => {
        onDeleted(id);
        itemPicturesChanged();
      },
      // The list is read again without being awaited, so the refusal shows at once, and a picture
      // that no longer exists can drop out of the strip.
      refused: (answer) => {
        // It may be gone already.
        void onUnclear();
        return refusal(answer);
      },
      lost: { happened: 'The picture has been deleted', look: 'look at the pictures' },
      lookAgain: onUnclear,
      log: 'Failed to delete image',
    });
  return (
    <View>
      <ItemPicture picture={picture} />
      <Button compact textColor={glass.dangerSoftFg} busy={deleting.busy} onPress={deleteImage}>
        Delete
      </Button>
      <ProblemDialog problem={deleting.problem} onClose={deleting.closeProblem} />
    </View>
  );
}

export const ItemPicture = ({ picture }: { picture: BusinessItemImage }) => (
  <Image source={{ uri: picture.businessItemImageUrl }} alt="" style={styles.picture} />
);

const styles = StyleSheet.create({
  card: { gap: 12 },
  room: { minHeight: PICTURE_SIZE + 44 },
  strip: { gap: 12 },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 14, resizeMode: 'cover' },
});
