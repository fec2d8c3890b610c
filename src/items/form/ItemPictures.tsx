import { useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from 'react-native-paper';
import { appendFile } from '../../platform/formFile';
import { logFailure } from '../../platform/log';
import { pickPicture } from '../../platform/pictures';
import type { ApiEnvelope } from '../../server/envelope';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import type { RecordId } from '../../state/ids';
import type { BusinessItemImage } from '../../state/records';
import {
  type Problem,
  ProblemDialog,
  SectionTitle,
  SoftActionButton,
  SurfaceCard,
  useGlass,
  useWrite,
} from '../../ui';
import { useItemPictures } from '../itemPictures';

const refusal = ({ message, errors }: ApiEnvelope): Problem => {
  const [first]: unknown[] = Array.isArray(errors) ? errors : [];
  return { title: message ?? 'Error', text: typeof first === 'string' ? first : '' };
};

interface ItemPicturesProps {
  storeId: RecordId;
  itemId: RecordId;
}

/** An item's pictures. Each is added or deleted at once, whatever becomes of the form around them. */
export function ItemPictures({ storeId, itemId }: ItemPicturesProps) {
  const { pictures, reload } = useItemPictures(storeId, itemId);
  const { busy, run } = useWrite();
  const [deleted, setDeleted] = useState<RecordId[]>([]);
  const [problem, setProblem] = useState<Problem | null>(null);
  const shown = pictures.filter(({ businessItemImageId: id }) => !deleted.includes(id));

  const failed = (error: unknown) => {
    logFailure('Failed to upload image', error);
    setProblem({ title: 'Error', text: 'Failed to upload image. Please try again.' });
  };
  const addImage = async () => {
    const picture = await pickPicture({ quality: 0.8, crop: true });
    if (!picture) return;
    const form = new FormData();
    await appendFile(form, 'image', {
      uri: picture.uri,
      name: picture.fileName || 'image.jpg',
      type: picture.mimeType || 'image/jpeg',
    });
    await run(() => BusinessItemService.uploadBusinessItemImage(storeId, itemId, form), {
      done: reload,
      refused: (answer) => setProblem(refusal(answer)),
      unknown: failed,
      late: reload,
    });
  };

  return (
    <>
      <SectionTitle>Images</SectionTitle>
      <SurfaceCard style={styles.card}>
        {shown.length > 0 ? (
          <ScrollView horizontal contentContainerStyle={styles.strip}>
            {shown.map((picture) => (
              <StoredPicture
                key={picture.businessItemImageId}
                picture={picture}
                storeId={storeId}
                onDeleted={(id) => setDeleted((before) => [...before, id])}
                onProblem={setProblem}
              />
            ))}
          </ScrollView>
        ) : null}
        <SoftActionButton
          icon="image-plus"
          label="Add Image"
          loading={busy}
          disabled={busy}
          onPress={() => void addImage().catch(failed)}
        />
      </SurfaceCard>
      <ProblemDialog problem={problem} onClose={() => setProblem(null)} />
    </>
  );
}

interface StoredPictureProps {
  picture: BusinessItemImage;
  storeId: RecordId;
  onDeleted: (id: RecordId) => void;
  onProblem: (problem: Problem) => void;
}

/** Has a write of its own, so that several can be deleted side by side. */
function StoredPicture({ picture, storeId, onDeleted, onProblem }: StoredPictureProps) {
  const glass = useGlass();
  const { busy, run } = useWrite();
  const id = picture.businessItemImageId;
  const deleteImage = () =>
    void run(() => BusinessItemService.deleteBusinessItemImage(storeId, id), {
      done: () => onDeleted(id),
      refused: (answer) => onProblem(refusal(answer)),
      unknown: (error) => {
        logFailure('Failed to delete image', error);
        onProblem({ title: 'Error', text: 'Failed to delete image. Please try again.' });
      },
      late: () => onDeleted(id),
    });
  return (
    <View>
      <ItemPicture picture={picture} />
      <Button compact textColor={glass.dangerSoftFg} disabled={busy} onPress={deleteImage}>
        Delete
      </Button>
    </View>
  );
}

export const ItemPicture = ({ picture }: { picture: BusinessItemImage }) => (
  <Image source={{ uri: picture.businessItemImageUrl }} alt="" style={styles.picture} />
);

const styles = StyleSheet.create({
  card: { gap: 12 },
  strip: { gap: 12 },
  picture: { width: 100, height: 100, borderRadius: 14, resizeMode: 'cover' },
});
