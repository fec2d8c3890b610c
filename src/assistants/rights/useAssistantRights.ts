import { useEffect, useMemo, useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useOpenStore } from '../../state/openStore';
import type { AssistantFeature, AssistantRole, StoreAssistant } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { useForm } from '../../ui';
import {
  assignedFeatureIds,
  defaultRoleKey,
  featureIdsForRole,
  grantableFrom,
  idTexts,
  roleKeyFor,
} from './roleRules';

/** What the open store can grant to its assistants. */
function useGrantableFeatures(): readonly AssistantFeature[] {
  const listed = useAppSelector((state) => state.storeAssistants.features);
  const assistants = useAppSelector((state) => state.storeAssistants.assistants);
  return useMemo(() => grantableFrom(listed, assistants), [listed, assistants]);
}

/** What the user has settled so far; the rest still follows the roles, features and rights as they arrive. */
interface Choice {
  roleKey?: string | null;
  /** By the features' ids. */
  ticks: Readonly<Record<string, boolean>>;
}

/**
 * The role and the ticks of a person. For an assistant they start as what that assistant has, for
 * somebody new as the usual role suggests, however late roles and features come. With the name of a draft, they
 * outlive the screen.
 */
export function useAssistantRights(assistant: StoreAssistant | null, draft?: string) {
  const storeId = useOpenStore()?.storeId;
  const roles = useAppSelector((state) => state.storeAssistants.roles);
  const features = useGrantableFeatures();
  const { loadAssistantRoles } = useAppDataLoader();
  const {
    values: chosen,
    change,
    shows,
  } = useForm<Choice>({ ticks: {} }, [], {
    draft: draft === undefined ? undefined : { name: draft },
  });

  const [rolesWereMissing] = useState(roles.length === 0);
  useEffect(() => {
    if (rolesWereMissing && storeId !== undefined) void loadAssistantRoles(storeId);
  }, [rolesWereMissing, storeId, loadAssistantRoles]);

  const rightsOf = (person: StoreAssistant | null) => {
    const suggestedKey = person ? roleKeyFor(person, roles) : defaultRoleKey(roles);
    const roleKey = chosen.roleKey === undefined ? suggestedKey : chosen.roleKey;
    const role = roles.find(({ key }) => key === roleKey);
    const suggested = person
      ? assignedFeatureIds(person.assignedFeatures, features)
      : featureIdsForRole(role, features);
    const ticks = idTexts(features).filter((id) => chosen.ticks[id] ?? suggested.includes(id));
    return { roleKey, ticks };
  };
  const shown = rightsOf(assistant);

  /**
   * Until a role is picked, only the difference from what an assistant has counts: the rest may be changed on
   * another phone as well.
   */
  const decide = (ticks: readonly string[], roleKey: Choice['roleKey']) => {
    const had =
      assistant && roleKey === undefined
        ? assignedFeatureIds(assistant.assignedFeatures, features)
        : null;
    const decided = idTexts(features)
      .map((id) => [id, ticks.includes(id)] as const)
      .filter(([id, isTicked]) => had?.includes(id) !== isTicked);
    change({ roleKey, ticks: Object.fromEntries(decided) });
  };

  return {
    roles,
    features,
    ...shown,
    /** What a newer record of the assistant makes of the user's choice. */
    rightsOf,
    chosen,
    /** Whether the user has chosen nothing else since. */
    shows,
    /** Back at the role that an assistant has, they may do what they do now, which may differ from what it suggests. */
    pickRole: (role: AssistantRole) => {
      const own = assistant && roleKeyFor(assistant, roles);
      if (role.key === own && shown.roleKey !== own) change({ roleKey: undefined, ticks: {} });
      else decide(featureIdsForRole(role, features), role.key);
    },
    // An assistant has a role that may still have to be found; for somebody new it is settled by now.
    changeTicks: (ticks: string[]) => decide(ticks, assistant ? chosen.roleKey : shown.roleKey),
  };
}

export type AssistantRights = ReturnType<typeof useAssistantRights>;
