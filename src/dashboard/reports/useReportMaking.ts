import { useState } from 'react';
import { whileSameUser } from '../../offline/sameUser';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
import type { RecordId } from '../../state/ids';
import { openFile, showMessage } from '../../ui';
import type { ReportDefinition } from './reports';

const FAILED = 'Failed to generate report. Please try again.';

/** Has reports made and opens them. Several may be on their way; each takes as long as it needs. */
export function useReportMaking() {
  const [making, setMaking] = useState<readonly string[]>([]);

  const make = async (report: ReportDefinition, storeId: RecordId, body: object) => {
    setMaking((ids) => [...ids, report.id]);
    const isSameUser = whileSameUser();
    try {
      const answer = await report.generate(storeId, body);
      if (answer.success === false) return showMessage(apiErrorText(answer, FAILED));
      if (!answer.data?.reportUrl) throw new Error('The answer has no address of a report');
      showMessage('Opening report...');
      openFile(answer.data.reportUrl, FAILED);
    } catch (error) {
      logFailure('Could not make the report', error);
      if (isSameUser()) showMessage(FAILED);
    } finally {
      setMaking((ids) => ids.filter((id) => id !== report.id));
    }
  };
  return { isMaking: (id: string) => making.includes(id), make };
}
