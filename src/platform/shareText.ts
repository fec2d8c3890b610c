import { Share } from 'react-native';

/** Opens the share sheet with a text. Rejects when there is none; closing it unused is no failure. */
export async function shareText(message: string): Promise<void> {
  try {
    await Share.share({ message });
  } catch (error) {
    // Browsers report a closed sheet this way.
    if (!(error instanceof Error && error.name === 'AbortError')) throw error;
  }
}
