import { getDocumentAsync } from 'expo-document-picker';

export interface PickedDocument {
  uri: string;
  name: string;
  /** In bytes; not every app that hands out documents tells. */
  size?: number;
  mimeType?: string;
}

/** Lets the user choose one document of the given types; null when they choose none. */
export async function pickDocumentOf(types: string[]): Promise<PickedDocument | null> {
  const result = await getDocumentAsync({ type: types, copyToCacheDirectory: true });
  return result.assets?.[0] ?? null;
}
