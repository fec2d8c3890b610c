import type { SharedFile } from './fileSharing';

export type { SharedFile };

export async function downloadFile(
  address: string,
  name: string,
  headers: Record<string, string>,
): Promise<{ status: number; file: SharedFile }> {
  const answer = await fetch(address, { headers });
  return { status: answer.status, file: { uri: URL.createObjectURL(await answer.blob()), name } };
}

/** Where the browser shares nothing, it saves the file. */
export const canShareFiles = async (): Promise<boolean> => true;

export async function sharePdf({ uri, name }: SharedFile, title: string): Promise<void> {
  const content = await (await fetch(uri)).blob();
  const files = [new File([content], name, { type: 'application/pdf' })];
  if (navigator.canShare?.({ files })) {
    try {
      await navigator.share({ files, title });
      return;
    } catch (error) {
      // The user closed the sheet. Any other failure means that this page may not open it.
      if (error instanceof DOMException && error.name === 'AbortError') return;
    }
  }
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  link.click();
}
