import type { RecordId } from '../../state/ids';
import type { AssistantFeature, AssistantRole, StoreAssistant } from '../../state/records';

/** Features as an assistant's record carries them: the id or the name may be missing. */
type AssignedFeatures = StoreAssistant['assignedFeatures'];

const DEFAULT_ROLE_KEY = 'cashier';

const lower = (text: string | null | undefined) => (text ?? '').toLowerCase();

export const idTexts = (features: readonly AssistantFeature[]): string[] => [
  ...new Set(features.map(({ featureId }) => String(featureId))),
];

export const defaultRoleKey = (roles: readonly AssistantRole[] = []): string | null =>
  (roles.find(({ key }) => key === DEFAULT_ROLE_KEY) ?? roles[0])?.key ?? null;

/** The ticks that a role suggests, as far as the store can grant them. */
export function featureIdsForRole(
  role: AssistantRole | null | undefined,
  features: readonly AssistantFeature[],
): string[] {
  const suggested = new Set((role?.defaultFeatures ?? []).map(lower));
  return idTexts(features.filter(({ name }) => name && suggested.has(lower(name))));
}

/** The ticks for what an assistant may do now. */
export function assignedFeatureIds(
  assigned: AssignedFeatures,
  features: readonly AssistantFeature[],
): string[] {
  const ids = new Set((assigned ?? []).map(({ featureId }) => String(featureId)));
  const names = new Set((assigned ?? []).map(({ name }) => lower(name)).filter(Boolean));
  return idTexts(
    features.filter(({ featureId, name }) => ids.has(String(featureId)) || names.has(lower(name))),
  );
}

/** Finds the role of a person whose record may name it by its key, its label or its words. */
export function roleKeyFor(
  person: { roleKey?: string | null; role?: string | null; prospectiveRole?: string | null },
  roles: readonly AssistantRole[],
): string | null {
  if (person.roleKey && roles.some(({ key }) => key === person.roleKey)) return person.roleKey;
  const named = lower(person.role ?? person.prospectiveRole ?? person.roleKey).trim();
  if (!named) return null;
  const asKey = named.replace(/\s+/g, '_');
  return (
    roles.find(({ key, label }) => lower(key) === asKey || lower(label) === named)?.key ?? null
  );
}

/** Whatever the store's assistants hold already can be granted, where the service gives no list of its own. */
export function grantableFrom(
  listed: readonly AssistantFeature[],
  assistants: readonly StoreAssistant[],
): readonly AssistantFeature[] {
  if (listed.length > 0) return listed;
  const held = new Map<string, AssistantFeature>();
  for (const { featureId, name, description } of assistants.flatMap(
    ({ assignedFeatures }) => assignedFeatures ?? [],
  )) {
    if (featureId === undefined || !name || held.has(String(featureId))) continue;
    held.set(String(featureId), { featureId, name, description });
  }
  return [...held.values()];
}

interface FeatureGroup {
  category: string;
  features: AssistantFeature[];
}

/** By the part of the name before the point: "sale.create" is one of the sales. */
export function groupFeatures(features: readonly AssistantFeature[]): FeatureGroup[] {
  const groups = new Map<string, AssistantFeature[]>();
  for (const feature of features) {
    const category = feature.name?.split('.')[0] || 'general';
    groups.set(category, [...(groups.get(category) ?? []), feature]);
  }
  return [...groups].map(([category, members]) => ({ category, features: members }));
}

/** "storageCenter" reads "Storage center". */
export function categoryLabel(category: string): string {
  const words = category
    .replace(/[_-]+/g, ' ')
    .replace(/([a-z])([A-Z])/g, '$1 $2')
    .trim()
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

export type TickState = 'unchecked' | 'indeterminate' | 'checked';

export const tickedOf = (ticked: readonly string[], ids: readonly RecordId[]): number =>
  ids.filter((id) => ticked.includes(String(id))).length;

export function categoryState(ticked: readonly string[], ids: readonly RecordId[]): TickState {
  const count = tickedOf(ticked, ids);
  if (count === 0) return 'unchecked';
  return count === ids.length ? 'checked' : 'indeterminate';
}

export function toggleFeatureId(ticked: readonly string[], id: RecordId): string[] {
  const text = String(id);
  return ticked.includes(text) ? ticked.filter((other) => other !== text) : [...ticked, text];
}

/** Ticks what is missing of a category, or unticks all of it when nothing is. */
export function toggleCategory(ticked: readonly string[], ids: readonly RecordId[]): string[] {
  const texts = ids.map(String);
  return categoryState(ticked, ids) === 'checked'
    ? ticked.filter((id) => !texts.includes(id))
    : [...ticked, ...texts.filter((id) => !ticked.includes(id))];
}
