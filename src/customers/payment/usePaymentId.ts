import { useEffect, useRef, useState } from 'react';
import { logFailure } from '../../platform/log';
import { randomUuid } from '../../platform/random';
import { isReached } from '../../server/loader/keeper';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import { useIsMounted, useNetworkStatus } from '../../ui';
import { keptPaymentNotice, sentPayments } from './paymentOutcome';

/**
 * The id of the next payment. Where an earlier payment of this customer got no answer, its id is used
 * again, and nothing may be saved until the service has been asked once whether that one arrived.
 */
export function usePaymentId(
  storeId: RecordId,
  customerId: RecordId,
  currency: string,
  onArrived: () => unknown,
) {
  const [id, setId] = useState('');
  const [checking, setChecking] = useState(true);
  const [unsure, setUnsure] = useState(false);
  const [notice, setNotice] = useState<string | null>(null);
  const { isOffline } = useNetworkStatus();
  const isMounted = useIsMounted();

  const isRunning = useRef(false);
  useEffect(() => {
    if (!checking || isOffline || isRunning.current) return;
    const check = async () => {
      await sentPayments.recall(storeId);
      const opening = sentPayments.opening(storeId, customerId);
      setId(opening.id);
      setUnsure(opening.kept);
      if (!opening.kept) return;
      const { success, data } = await CustomerService.getPayments(storeId, customerId);
      // Whoever has left would never be told of it, and it would be forgotten.
      if (!success || !isMounted()) return;
      setUnsure(false);
      const arrived = keptPaymentNotice(data?.payments ?? [], opening.id, currency);
      if (!arrived) return;
      sentPayments.answered(storeId, customerId, 'done');
      setId(randomUuid());
      setNotice(arrived);
      onArrived();
    };
    isRunning.current = true;
    check()
      .then(
        () => true,
        (error) => {
          logFailure('Could not look for the earlier payment', error);
          // Its lost answer marks the app offline. Where the line is cut indeed, the check waits for it.
          return isReached();
        },
      )
      .then((hasRun) => {
        isRunning.current = false;
        if (hasRun) setChecking(false);
      });
  }, [checking, isOffline, storeId, customerId, currency, onArrived, isMounted]);

  return {
    id,
    checking,
    /** Nobody could tell whether the earlier payment did arrive. */
    unsure,
    /** Tells that the earlier payment did arrive. */
    notice,
    clearNotice: () => setNotice(null),
    renew: () => {
      setId(randomUuid());
      setUnsure(false);
    },
  };
}
