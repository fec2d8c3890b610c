import { documentDirectory, downloadAsync } from 'expo-file-system/legacy';
import { isAvailableAsync, shareAsync } from 'expo-sharing';

export interface SharedFile {
  uri: string;
  name: string;
}

/** Keeps a file among the app's documents. Its status is the server's; the file is there whatever it says. */
export async function downloadFile(
  address: string,
  name: string,
  headers: Record<string, string>,
): Promise<{ status: number; file: SharedFile }> {
  const { status, uri } = await downloadAsync(address, `${documentDirectory}${name}`, { headers });
  return { status, file: { uri, name } };
}

export const canShareFiles = isAvailableAsync;

/** Opens the phone's share sheet over a PDF, and ends when the sheet closes. */
export const sharePdf = (file: SharedFile, title: string): Promise<void> =>
  shareAsync(file.uri, {
    mimeType: 'application/pdf',
    dialogTitle: title,
    UTI: 'com.adobe.pdf',
  });
