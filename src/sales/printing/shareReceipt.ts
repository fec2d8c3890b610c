import { whileSameUser } from '../../offline/sameUser';
import { canShareFiles, downloadFile, sharePdf } from '../../platform/fileSharing';
import { logFailure } from '../../platform/log';
import { isApiAddress } from '../../server/address';
import { DEVICE_ID_HEADER, deviceIdStore } from '../../server/deviceId';
import { SaleService } from '../../server/services/SaleService';
import type { Sale, Store } from '../../state/records';
import { paddedId } from '../../ui';

const RECEIPT_FAILED = 'Failed to generate receipt. Please try again.';
const DOWNLOAD_FAILED = 'Failed to download receipt. Please try again.';
const SHARING_UNAVAILABLE = 'Sharing is not available on this device.';
const RECEIPT_SHARED = 'Receipt shared successfully!';

type Say = (text: string) => void;

/**
 * Shares the PDF that the service makes of a sale. Never rejects: one of the two is told how it went,
 * unless the user has signed out by then.
 */
export async function generateAndShareReceipt(
  { saleId }: Pick<Sale, 'saleId'>,
  { storeId }: Pick<Store, 'storeId'>,
  onSuccess?: Say,
  onFailure?: Say,
): Promise<void> {
  const isSameUser = whileSameUser();
  let problem: string | null;
  try {
    problem = await shareReceipt(saleId, storeId, isSameUser);
  } catch (error) {
    logFailure('Error generating receipt', error);
    problem = RECEIPT_FAILED;
  }
  if (!isSameUser()) return;
  if (problem === null) onSuccess?.(RECEIPT_SHARED);
  else onFailure?.(problem);
}

async function shareReceipt(
  saleId: Sale['saleId'],
  storeId: Store['storeId'],
  isWanted: () => boolean,
): Promise<string | null> {
  const answer = await SaleService.getReceipt(storeId, Number.parseInt(String(saleId), 10));
  const address = answer.data?.receiptUrl;
  if (answer.success !== true || !address) return RECEIPT_FAILED;
  const { status, file } = await downloadFile(
    address,
    `pembra_stores_receipt_${saleId}_${Date.now()}.pdf`,
    // The address may be another host's: only the service itself learns which phone asks.
    isApiAddress(address) ? { [DEVICE_ID_HEADER]: await deviceIdStore.get() } : {},
  );
  if (status !== 200) return DOWNLOAD_FAILED;
  if (!(await canShareFiles())) return SHARING_UNAVAILABLE;
  if (isWanted()) await sharePdf(file, `Share Pembra Stores Receipt - ${paddedId(saleId)}`);
  return null;
}
