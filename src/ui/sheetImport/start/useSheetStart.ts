import { useEffect, useState } from 'react';
import { systemAlert } from '../../../platform/alert';
import { type PickedDocument, pickDocumentOf } from '../../../platform/documents';
import { logFailure } from '../../../platform/log';
import type { ApiEnvelope } from '../../../server/envelope';
import type { CheckedRows, PickedFile, ReportAnswer } from '../../../server/services/payloads';
import type { RecordId } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import { draftsToWarnOf, endDraft } from '../../../state/slices/draftsSlice';
import { store } from '../../../state/store';
import { fileOutcomes } from '../../feedback/openFile';
import { useSending } from '../../feedback/useSending';
import { checkFailureText, SHEET_TYPES, sheetProblem } from './sheetFile';

/** The calls of a subject's service that stand before the review. */
export interface SheetService {
  getImportTemplate: (storeId: RecordId) => Promise<ApiEnvelope<ReportAnswer>>;
  checkImport: (storeId: RecordId, file: PickedFile) => Promise<ApiEnvelope<CheckedRows>>;
}

/** Has the review of a checked file begin; what is done there is held by the name of the `draft`. */
export type OnChecked = (rows: CheckedRows['rows'], draft: string) => void;

let picks = 0;

const tell = (title: string, message: string) => void systemAlert({ title, message });

/** Gets the template, takes a file, and has it checked. */
export function useSheetStart(service: SheetService, onChecked: OnChecked) {
  const storeId = useOpenStore()?.storeId;
  const template = useSending({ inPlace: true });
  const check = useSending({ inPlace: true });
  const [file, setFile] = useState<(PickedDocument & { draft: string }) | null>(null);
  const draft = file?.draft;
  useEffect(() => {
    // Once another file is picked, or the import left, nothing leads back to this one's review.
    if (draft) return () => void store.dispatch(endDraft(draft));
  }, [draft]);

  const downloadTemplate = () => {
    if (storeId === undefined) return;
    const outcomes = fileOutcomes(
      'Could not get the template',
      'Could not get the template. Please try again.',
      'Could not get the template. Check your connection and try again.',
    );
    void template.run(() => service.getImportTemplate(storeId), {
      ...outcomes,
      refused: (answer) => ({ title: 'Oops', text: outcomes.refused(answer) }),
    });
  };

  const pickDocument = async () => {
    try {
      const picked = await pickDocumentOf(SHEET_TYPES);
      if (!picked) return;
      const problem = sheetProblem(picked);
      if (problem) return tell(problem.title, problem.message);
      // Picked again, a file may have been changed, or its review be wanted anew.
      picks += 1;
      setFile({ ...picked, draft: `${draftsToWarnOf.import}${picks}` });
    } catch (error) {
      logFailure('Error picking document', error);
    }
  };

  const continueToPreview = () => {
    if (storeId === undefined) return;
    if (!file) return tell('No file selected', 'Please select an Excel or CSV file first.');
    void check.run(() => service.checkImport(storeId, file), {
      done: ({ data }) => {
        const rows = Array.isArray(data?.rows) ? data.rows : [];
        if (rows.length === 0) tell('Nothing to import', 'The file has no rows.');
        // Whoever went elsewhere meanwhile must not find the review over what they do there.
        else if (check.inFocus()) onChecked(rows, file.draft);
      },
      refused: (answer) => ({ title: 'Could not read file', text: checkFailureText(answer) }),
      lost: {
        title: 'Could not check file',
        text: 'Could not reach the server. Check your connection and try again.',
      },
      log: 'Could not check the file',
    });
  };

  return {
    file,
    pickDocument: () => void pickDocument(),
    downloadTemplate,
    gettingTemplate: template.busy,
    continueToPreview,
    checking: check.busy,
    problem: template.problem ?? check.problem,
    closeProblem: () => {
      template.closeProblem();
      check.closeProblem();
    },
  };
}
