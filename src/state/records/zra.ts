import type { RecordId } from '../ids';
import type { TaxProfile } from './taxProfile';

export interface ZraDeviceInfo {
  sdcId?: string;
  mrcNo?: string;
  bhfId?: string;
  tpin?: string;
  initializedAt?: string;
}

/** How a store stands with the tax authority's smart invoices. */
export interface ZraStatus {
  /** "not_requested", "pending_review", "rejected", "disabled" or "approved". */
  status: string | null;
  syncedCount: number;
  pendingCount: number;
  failedCount: number;
  deviceInfo: ZraDeviceInfo | null;
  requestedAt: string | null;
  rejectionReason: string | null;
  taxProfile?: TaxProfile | null;
}

/** One record that the service passed on to the tax authority. */
export interface ZraSyncLogEntry {
  zraSyncLogId: RecordId;
  entityType: string;
  entityId: RecordId;
  zraOperation: string;
  createdAt: string;
  /** "success", "failed", or pending for any other text. */
  status: string;
  resultCode?: string | null;
  resultMessage?: string | null;
}

export interface MeasurementUnit {
  code: string;
  codeName: string;
}

export interface ClassificationCode {
  itemClsCd: string;
  itemClsNm?: string | null;
}
