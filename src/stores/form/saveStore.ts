/*
 * Saves an edited store in up to three requests, one after another: logo, details, code setting. A
 * refused logo or refused details end the run with a problem. A failure in the last step still
 * counts as success and brings its problem along, because the details are stored by then. The
 * record that answers the details request is the one handed back, with the code setting merged
 * into it.
 */
import { answerMessage, isOkAnswer } from '../../account/emailCodes/codeRules';
import { SecurityService } from '../../account/emailCodes/SecurityService';
import { apiErrorText } from '../../server/envelope';
import { StoreService } from '../../server/services/StoreService';
import type { Store } from '../../state/records';
import type { Problem } from '../../ui';
import { isAccepted, NOT_REACHED } from '../../ui';
import type { PreparedLogo } from '../logo/prepareLogo';
import { requiresAssistantCode } from '../storeSettings';
import { type StoreFormValues, updateStoreBody } from './storeFormRules';

type SaveResult =
  | { success: false; problem: Problem; logoRefused: boolean }
  /** With a problem, everything but the e-mail code setting is saved. */
  | { success: true; store: Store; problem: Problem | null };

/**
 * Sends a changed store: first its logo, then its details, then whether assistants need a code, which
 * the service keeps apart. Rejects when the logo or the details got no readable answer.
 */
export async function saveStore(
  store: Store,
  logo: PreparedLogo | null,
  values: StoreFormValues,
): Promise<SaveResult> {
  if (logo) {
    const answer = await StoreService.uploadStoreLogo(store.storeId, logo.uri);
    if (!isAccepted(answer)) {
      const text = apiErrorText(answer, 'Please try again.');
      return {
        success: false,
        problem: { title: 'Could not save the logo', text },
        logoRefused: true,
      };
    }
  }

  const answer = await StoreService.updateUserStoreRemotely(updateStoreBody(values, store));
  // Only an explicit false counts as a refusal; an answer without that field goes on to the check
  // for a store.
  if (answer.success === false) {
    const text = apiErrorText(answer, 'Could not update the store');
    return { success: false, problem: { title: answer.message ?? '', text }, logoRefused: false };
  }
  const saved = answer.data?.store;
  if (!saved) throw new Error('The answer has no store');

  // Compares with the record from before the edit, not with the answer. A record that lacks the
  // field altogether skips the third request, whatever the form says.
  const codeSettingChanged =
    'storeRequireAssistantCode' in store &&
    values.requireAssistantCode !== requiresAssistantCode(store.storeRequireAssistantCode);
  if (!codeSettingChanged) return { success: true, store: saved, problem: null };
  return { success: true, ...(await saveCodeSetting(saved, values.requireAssistantCode)) };
}

/**
 * Doesn't reject: a refusal and a failed request both come back as a problem beside the details
 * that were saved.
 */
async function saveCodeSetting(
  saved: Store,
  required: boolean,
): Promise<{ store: Store; problem: Problem | null }> {
  const failed = (text: string) => ({
    store: saved,
    problem: { title: 'Could not change the email code setting', text },
  });
  try {
    const { httpStatus, body } = await SecurityService.updateStoreSecurity(saved.storeId, required);
    if (!isOkAnswer(httpStatus, body)) return failed(answerMessage(body, 'Please try again.'));
    const answered = body?.data?.store;
    // The answered value wins; without one the requested setting is taken as stored, so true gives
    // 1. It is spread last below, so that an empty field in the answer can't overwrite it.
    const storeRequireAssistantCode = answered?.storeRequireAssistantCode ?? (required ? 1 : 0);
    return { store: { ...saved, ...answered, storeRequireAssistantCode }, problem: null };
  } catch {
    return failed(NOT_REACHED);
  }
}
