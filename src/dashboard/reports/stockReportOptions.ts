import {
  centerWithId,
  isActiveCenter,
  isPrimaryCenter,
  primaryOf,
} from '../../centers/centerRecords';
import type { RecordId } from '../../state/ids';
import type { StorageCenter } from '../../state/records';
import type { ReportDefinition } from './reports';

export const LEAVE_OUT_UNMOVED_LABEL = 'Leave out items with no stock and no movement';
export const LEAVE_OUT_UNMOVED_DEFAULT = true;

type CenterId = RecordId | null | undefined;

/** The centers that a period report can be made for; none where there is nothing to choose. */
export function periodCenterChoices(
  report: ReportDefinition,
  centers: readonly StorageCenter[],
): StorageCenter[] {
  const active = report.periodCenterOptions ? centers.filter(isActiveCenter) : [];
  return active.length >= 2 ? active : [];
}

/** The center shown as chosen: the primary one until another is picked. */
export function selectedPeriodCenterId(
  choices: readonly StorageCenter[],
  chosen: CenterId,
): string | null {
  const center =
    (chosen === '' ? null : centerWithId(choices, chosen)) ?? primaryOf(choices) ?? choices[0];
  return center ? String(center.storageCenterId) : null;
}

/** Adds a stock report's own options. The service takes a missing center for the primary one. */
export function withStockReportOptions<Body extends object>(
  body: Body,
  report: ReportDefinition,
  options: {
    centers: readonly StorageCenter[];
    storageCenterId?: CenterId;
    leaveOutUnmoved?: boolean;
  },
) {
  const { centers, storageCenterId, leaveOutUnmoved = LEAVE_OUT_UNMOVED_DEFAULT } = options;
  const chosen = centerWithId(periodCenterChoices(report, centers), storageCenterId);
  return {
    ...body,
    ...(chosen && !isPrimaryCenter(chosen) && { storageCenterId: Number(chosen.storageCenterId) }),
    ...(report.leaveOutUnmovedOption && { leaveOutUnmoved }),
  };
}
