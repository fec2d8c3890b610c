import { appendFile } from '../../platform/formFile';
import type { RecordId } from '../../state/ids';
import type {
  AssistantFeature,
  AssistantInvitation,
  AssistantRole,
  Store,
  StoreAssistant,
  StoreStatistics,
} from '../../state/records';
import { featureIdsForApi, trimmedOrNull } from './bodies';
import { call, plain, plainWithStatus } from './call';
import type { AssistantCandidate, SectionSalesRow } from './payloads';
import { query } from './queries';
import { fileEnding } from './spreadsheets';

const assistants = (storeId: RecordId) => `/store/${storeId}/assistants`;

const LOGO_TYPES: Record<string, string> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  webp: 'image/webp',
};

async function logoForm(pictureUri: string): Promise<FormData> {
  const ending = fileEnding(pictureUri) || 'png';
  const form = new FormData();
  await appendFile(form, 'logo', {
    uri: pictureUri,
    name: `store-logo.${ending}`,
    type: LOGO_TYPES[ending] ?? 'image/png',
  });
  return form;
}

/** Stores, their figures, their assistants, and the invitations to assist. */
export const StoreService = {
  createNewStore: (form: object) =>
    call<{ store: Store }>(plainWithStatus, 'POST', '/stores/create', form),
  getStores: () => call<{ stores: Store[] }>(plain, 'GET', '/stores/mine'),
  getStoresAsAssistant: () => call<{ stores: Store[] }>(plain, 'GET', '/stores/im-assisting'),
  updateUserStoreRemotely: <Form extends { storeId: RecordId }>(form: Form) =>
    call<{ store: Store }>(plainWithStatus, 'PUT', `/stores/update/${form.storeId}`, form),
  uploadStoreLogo: async (storeId: RecordId, pictureUri: string) =>
    call(plainWithStatus, 'POST', `/stores/${storeId}/logo`, await logoForm(pictureUri)),
  archiveStore: (storeId: RecordId) => call(plainWithStatus, 'PUT', `/stores/archive/${storeId}`),

  getStoreStatistics: (storeId: RecordId) =>
    call<{ storeStatistics: StoreStatistics }>(plain, 'GET', `/store/${storeId}/statistics`),
  /** The dashboard is read by its own rule before anything shows it. */
  getStoreDashboard: (storeId: RecordId) =>
    call<{ dashboard: unknown }>(plain, 'GET', `/store/${storeId}/dashboard`),
  getSectionSales: (storeId: RecordId, period: string) =>
    call<{ sections: SectionSalesRow[] }>(
      plain,
      'GET',
      `/store/${storeId}/sections/sales${query({ period })}`,
    ),
  getMadeToday: (storeId: RecordId) =>
    call(plain, 'GET', `/store/${storeId}/manufacturing/made-today`),

  getStoreAssistants: (storeId: RecordId) =>
    call<StoreAssistant[]>(plain, 'GET', assistants(storeId)),
  GetAllStoreAssistantsInvitations: (storeId: RecordId) =>
    call<AssistantInvitation[]>(plain, 'GET', `${assistants(storeId)}/invitations`),
  searchForStoreAssistant: (storeId: RecordId, text: string) =>
    call<AssistantCandidate[]>(plainWithStatus, 'POST', `${assistants(storeId)}/search`, {
      query: text,
    }),
  sendStoreAssistantInvite: (
    storeId: RecordId,
    userId: RecordId,
    featureIds: RecordId[],
    roleKey?: string | null,
    name?: string | null,
    exclusive?: boolean,
  ) =>
    call<{ storePersonnelRequest: AssistantInvitation }>(
      plainWithStatus,
      'POST',
      `${assistants(storeId)}/invite/${userId}`,
      {
        featureIds: featureIdsForApi(featureIds),
        ...(roleKey && { role: roleKey }),
        ...(name?.trim() && { name: name.trim() }),
        ...(exclusive && { exclusive: true }),
      },
    ),
  updateStoreAssistantName: (storeId: RecordId, personId: RecordId, name?: string | null) =>
    call<{ assistant: StoreAssistant }>(
      plainWithStatus,
      'PUT',
      `${assistants(storeId)}/${personId}/name`,
      {
        name: trimmedOrNull(name),
      },
    ),
  updateStoreAssistantExclusive: (storeId: RecordId, personId: RecordId, exclusive: boolean) =>
    call<{ assistant: StoreAssistant }>(
      plainWithStatus,
      'PUT',
      `${assistants(storeId)}/${personId}/exclusive`,
      { exclusive },
    ),
  updateStoreAssistantPermissions: (
    storeId: RecordId,
    personId: RecordId,
    featureIds: RecordId[],
    roleKey?: string | null,
  ) =>
    call<{ assistant: StoreAssistant }>(
      plainWithStatus,
      'PUT',
      `${assistants(storeId)}/${personId}/permissions`,
      { featureIds: featureIdsForApi(featureIds), ...(roleKey && { role: roleKey }) },
    ),
  getAssistantRoles: (storeId: RecordId) =>
    call<{ roles: AssistantRole[]; features?: AssistantFeature[] }>(
      plain,
      'GET',
      `${assistants(storeId)}/roles`,
    ),
  cancelStoreAssistantInvite: (storeId: RecordId, personId: RecordId) =>
    call(plainWithStatus, 'GET', `${assistants(storeId)}/cancel-invite/${personId}`),
  removeStoreAssistant: (storeId: RecordId, personId: RecordId) =>
    call(plainWithStatus, 'DELETE', `${assistants(storeId)}/remove/${personId}`),

  getMyStoreAssistantInvitations: () =>
    call<AssistantInvitation[]>(plain, 'GET', '/stores/invitations'),
  /** The invitation carries the user's answer: `requestStatus` "accepted" or "declined". */
  actionStoreAssistantInvitationRequest: (
    invitation: AssistantInvitation & { requestStatus: string },
  ) => call(plainWithStatus, 'POST', '/stores/action-invite', invitation),
};
