import { useState } from 'react';
import { systemAlert } from '../../../platform/alert';
import { type PickedDocument, pickDocumentOf } from '../../../platform/documents';
import { openInAppBrowser } from '../../../platform/inAppBrowser';
import { logFailure } from '../../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../../server/envelope';
import type { CheckedRows, PickedFile, ReportAnswer } from '../../../server/services/payloads';
import type { RecordId } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import { useWrite } from '../../feedback/useWrite';
import { doneWhen } from '../../feedback/writeOutcomes';
import { checkFailureText, SHEET_TYPES, sheetProblem } from './sheetFile';

/** The calls of a subject's service that stand before the review. */
export interface SheetService {
  getImportTemplate: (storeId: RecordId) => Promise<ApiEnvelope<ReportAnswer>>;
  checkImport: (storeId: RecordId, file: PickedFile) => Promise<ApiEnvelope<CheckedRows>>;
}

const NO_TEMPLATE = 'Could not get the template. Please try again.';

const tell = (title: string, message: string) => void systemAlert({ title, message });

const succeeded = ({ success }: ApiEnvelope) => success === true;

/** Gets the template, takes a file, and has it checked. */
export function useSheetStart(
  service: SheetService,
  onChecked: (rows: CheckedRows['rows']) => void,
) {
  const storeId = useOpenStore()?.storeId;
  const template = useWrite();
  const check = useWrite();
  const [file, setFile] = useState<PickedDocument | null>(null);

  const downloadTemplate = () => {
    if (storeId === undefined) return;
    const failed = (error: unknown) => {
      logFailure('Error getting template', error);
      tell('Oops', 'Could not get the template. Check your connection and try again.');
    };
    void template.run(() => service.getImportTemplate(storeId), {
      judge: doneWhen(succeeded),
      done: ({ data }) =>
        data?.reportUrl
          ? openInAppBrowser(data.reportUrl).catch(failed)
          : tell('Oops', NO_TEMPLATE),
      refused: (answer) => tell('Oops', apiErrorText(answer, NO_TEMPLATE)),
      unknown: failed,
    });
  };

  const pickDocument = async () => {
    try {
      const picked = await pickDocumentOf(SHEET_TYPES);
      if (!picked) return;
      const problem = sheetProblem(picked);
      if (problem) tell(problem.title, problem.message);
      else setFile(picked);
    } catch (error) {
      logFailure('Error picking document', error);
    }
  };

  const continueToPreview = () => {
    if (storeId === undefined) return;
    if (!file) return tell('No file selected', 'Please select an Excel or CSV file first.');
    void check.run(() => service.checkImport(storeId, file), {
      judge: doneWhen(succeeded),
      done: ({ data }) => {
        const rows = Array.isArray(data?.rows) ? data.rows : [];
        if (rows.length === 0) tell('Nothing to import', 'The file has no rows.');
        // Whoever went elsewhere meanwhile must not find the review over what they do there.
        else if (check.inFocus()) onChecked(rows);
      },
      refused: (answer) => tell('Could not read file', checkFailureText(answer)),
      unknown: (error) => {
        logFailure('Check error', error);
        tell(
          'Could not check file',
          'Could not reach the server. Check your connection and try again.',
        );
      },
    });
  };

  return {
    file,
    pickDocument: () => void pickDocument(),
    downloadTemplate,
    gettingTemplate: template.busy,
    continueToPreview,
    checking: check.busy,
  };
}
