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
  roleKeyFor,
} from './roleRules';

/** What the open store can grant to its assistants. */
function useGrantableFeatures(): readonly AssistantFeature[] {
  const listed = useAppSelector((state) => state.storeAssistants.features);
  const assistants = useAppSelector((state) => state.storeAssistants.assistants);
  return useMemo(() => grantableFrom(listed, assistants), [listed, assistants]);
}

/** What the user has settled so far; the rest still follows the roles and features as they arrive. */
interface Choice {
  roleKey?: string | null;
  ticks?: string[];
}

/**
 * The role and the ticks of a person. For an assistant they start as what that assistant has, for
 * somebody new as the usual role suggests, however late roles and features come.
 */
export function useAssistantRights(assistant: StoreAssistant | null) {
  const storeId = useOpenStore()?.storeId;
  const roles = useAppSelector((state) => state.storeAssistants.roles);
  const features = useGrantableFeatures();
  const { loadAssistantRoles } = useAppDataLoader();
  const { values: chosen, change, shows } = useForm<Choice>({});

  const [rolesWereMissing] = useState(roles.length === 0);
  useEffect(() => {
    if (rolesWereMissing && storeId !== undefined) void loadAssistantRoles(storeId);
  }, [rolesWereMissing, storeId, loadAssistantRoles]);

  const suggestedKey = assistant ? roleKeyFor(assistant, roles) : defaultRoleKey(roles);
  const roleKey = chosen.roleKey === undefined ? suggestedKey : chosen.roleKey;
  const suggestedTicks = () =>
    assistant
      ? assignedFeatureIds(assistant.assignedFeatures, features)
      : featureIdsForRole(
          roles.find(({ key }) => key === roleKey),
          features,
        );

  return {
    roles,
    features,
    roleKey,
    ticks: chosen.ticks ?? suggestedTicks(),
    chosen,
    /** Whether the user has chosen nothing else since. */
    shows,
    pickRole: (role: AssistantRole) =>
      change({ roleKey: role.key, ticks: featureIdsForRole(role, features) }),
    // An assistant has a role that may still have to be found; for somebody new it is settled by now.
    changeTicks: (ticks: string[]) =>
      change({ roleKey: assistant ? chosen.roleKey : roleKey, ticks }),
  };
}

export type AssistantRights = ReturnType<typeof useAssistantRights>;
