import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';
import {
  launchImageLibraryAsync,
  UIImagePickerPreferredAssetRepresentationMode,
} from 'expo-image-picker';

export interface PickedPicture {
  uri: string;
  fileName?: string | null;
  mimeType?: string | null;
}

/** Lets the user choose one picture from the phone's library, and crop it; null when they choose none. */
export async function pickPicture({
  quality = 1,
  crop = false,
} = {}): Promise<PickedPicture | null> {
  const result = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    quality,
    allowsEditing: crop,
    preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
  });
  return result.assets?.[0] ?? null;
}

export interface Size {
  width: number;
  height: number;
}

/** Pictures are large and held outside JavaScript's memory, so each is given back as soon as possible. */
function release(held: { release: () => void } | null): void {
  try {
    held?.release();
  } catch {
    // It is only memory, and the system takes it back later.
  }
}

async function render(source: string | ImageRef, size?: Size): Promise<ImageRef> {
  const context = ImageManipulator.manipulate(source);
  try {
    if (size) context.resize(size);
    return await context.renderAsync();
  } finally {
    release(context);
  }
}

interface OpenPicture extends Size {
  saveAsPng: (size: Size) => Promise<Size & { uri: string }>;
}

/** Reads a picture for as long as `edit` works on it. Rejects when it can't be read. */
export async function editPicture<T>(
  uri: string,
  edit: (picture: OpenPicture) => Promise<T>,
): Promise<T> {
  const picture = await render(uri);
  let resized: ImageRef | null = null;
  try {
    const { width, height } = picture;
    return await edit({
      width,
      height,
      saveAsPng: async (size) => {
        if (size.width !== width || size.height !== height) resized = await render(picture, size);
        return (resized ?? picture).saveAsync({ format: SaveFormat.PNG });
      },
    });
  } finally {
    release(resized);
    release(picture);
  }
}
