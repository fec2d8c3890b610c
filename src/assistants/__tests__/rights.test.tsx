/*
 * Checks how rights are worked out for an assistant, first as plain rules on roles and features,
 * then through the useAssistantRights hook. The hook reads roles and features from the shared
 * redux store, where they may arrive after the screen has opened. The tests therefore mix late
 * arrivals, the user's own ticks, picked roles and changed assistant records, and check which of
 * them wins. Ticks are feature ids written as strings.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { AssistantRole, StoreAssistant } from '../../state/records';
import {
  assistantRolesAnswered,
  resetStoreAssistantsSlice,
} from '../../state/slices/storeAssistantsSlice';
import { store } from '../../state/store';
import {
  categoryLabel,
  categoryState,
  defaultRoleKey,
  grantableFrom,
  groupFeatures,
  roleKeyFor,
  toggleCategory,
} from '../rights/roleRules';
import { useAssistantRights } from '../rights/useAssistantRights';

/**
 * Ids follow the place in the list: sale.create is 1, expense.list is 2 and sale.list is 3. The
 * ticks expected below rest on these numbers.
 */
const features = ['sale.create', 'expense.list', 'sale.list'].map((name, place) => ({
  featureId: place + 1,
  name,
}));
const role = (key: string, defaultFeatures: string[] = []): AssistantRole => ({
  key,
  label: key.replace('_', ' '),
  defaultFeatures,
});
/**
 * "SALE.CREATE" has to match in spite of its case, and "gone" names no feature, so cashier
 * suggests just tick "1".
 */
const roles = [role('stock_keeper', ['expense.list']), role('cashier', ['SALE.CREATE', 'gone'])];

it('finds the role to start with, and the role of a person', () => {
  // The cashier role is chosen although it stands second in the list.
  expect(defaultRoleKey(roles)).toBe('cashier');
  expect(defaultRoleKey([role('Cashier'), role('manager')])).toBe('Cashier');
  expect(defaultRoleKey()).toBeNull();
  // The key "old" is not among the roles, so the label decides, compared without regard to case or
  // extra spaces.
  expect(roleKeyFor({ roleKey: 'old', role: ' Stock  Keeper' }, roles)).toBe('stock_keeper');
  expect(roleKeyFor({ roleKey: ' ' }, roles)).toBeNull();
});

it('groups features by what they are about, and ticks a group as a whole', () => {
  // Nothing stands before the dot in ".x", so it falls into the "general" group.
  const odd = { featureId: 4, name: '.x' };
  const groups = groupFeatures([...features, odd]);
  expect(groups.map(({ category }) => category)).toEqual(['sale', 'expense', 'general']);
  expect(['storageCenter', 'ZRA', 'a-b_c'].map(categoryLabel)).toEqual([
    'Storage center',
    'Zra',
    'A b c',
  ]);
  expect(categoryState(['3'], [1, 3])).toBe('indeterminate');
  expect(categoryState(['3'], [])).toBe('unchecked');
  // A partly ticked group is completed first; the next toggle clears it. Tick "9" belongs to
  // another group and stays both times.
  expect(toggleCategory(['9', '3'], [1, 3])).toEqual(['9', '3', '1']);
  expect(toggleCategory(['9', '3', '1'], [1, 3])).toEqual(['9']);
});

it('never makes up features that can be granted', () => {
  const assistant = { assignedFeatures: [features[0], { name: 'no id' }] } as StoreAssistant;
  // With no features from the service, those assistants already have are used: the one they share
  // appears once, and the entry without an id is left out.
  expect(grantableFrom([], [assistant, assistant])).toEqual([features[0]]);
  // toBe compares identity: a list that isn't empty comes back as the same array.
  expect(grantableFrom(features, [assistant])).toBe(features);
});

describe('rights on a screen', () => {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const arrive = (found: AssistantRole[]) =>
    act(() => void store.dispatch(assistantRolesAnswered({ roles: found, features })));
  // All tests share one store, so roles left by an earlier test would otherwise be there before
  // arrive is called.
  beforeEach(() => store.dispatch(resetStoreAssistantsSlice()));

  it('follow late roles until they are touched', () => {
    const { result } = renderHook(() => useAssistantRights(null), { wrapper });
    expect(result.current).toMatchObject({ roleKey: null, ticks: [] });
    arrive(roles);
    expect(result.current).toMatchObject({ roleKey: 'cashier', ticks: ['1'] });
    // From here on the rights count as touched, so the manager role that arrives next changes
    // neither the role nor the ticks.
    act(() => result.current.changeTicks(['1', '2']));
    arrive([role('manager', ['sale.list'])]);
    expect(result.current).toMatchObject({ roleKey: 'cashier', ticks: ['1', '2'] });
  });

  it('follow what an assistant has until they are touched', () => {
    const assistant = {
      role: 'Stock Keeper',
      assignedFeatures: [{ name: 'Sale.List' }, { featureId: 99 }],
    } as StoreAssistant;
    const { result } = renderHook(() => useAssistantRights(assistant), { wrapper });
    act(() => result.current.changeTicks(['3']));
    arrive(roles);
    // The role that the assistant has can still be found; the ticks are the user's.
    expect(result.current).toMatchObject({ roleKey: 'stock_keeper', ticks: ['3'] });
    act(() => result.current.pickRole(roles[1] as AssistantRole));
    expect(result.current).toMatchObject({ roleKey: 'cashier', ticks: ['1'] });
  });

  it('are what the assistant has again once their own role is back', () => {
    arrive(roles);
    // The assistant has feature 3, while the cashier role suggests feature 1. That difference
    // shows which source the ticks come from.
    const assistant = { roleKey: 'cashier', assignedFeatures: [{ featureId: 3 }] };
    const { result } = renderHook(() => useAssistantRights(assistant as StoreAssistant), {
      wrapper,
    });
    const pick = (place: number) =>
      act(() => result.current.pickRole(roles[place] as AssistantRole));
    pick(0);
    expect(result.current).toMatchObject({ roleKey: 'stock_keeper', ticks: ['2'] });
    pick(1);
    expect(result.current).toMatchObject({ roleKey: 'cashier', ticks: ['3'] });
    // Picked once more, it gives what the role suggests.
    pick(1);
    expect(result.current.ticks).toEqual(['1']);
  });

  it('stay taken away by another phone while this one changes others', () => {
    arrive(roles);
    const may = (...ids: number[]) =>
      ({ assignedFeatures: ids.map((featureId) => ({ featureId })) }) as StoreAssistant;
    const { result, rerender } = renderHook(
      ({ assistant }: { assistant: StoreAssistant }) => useAssistantRights(assistant),
      { wrapper, initialProps: { assistant: may(1, 3) } },
    );
    // Compared with the starting ticks 1 and 3, this adds 2 and takes 1 away. The next line gives
    // 1 back, so the one change left is the added 2.
    act(() => result.current.changeTicks(['2', '3']));
    act(() => result.current.changeTicks(['1', '2', '3']));
    rerender({ assistant: may(3) });
    // The user's change is applied to what the assistant has now: 3 plus the added 2. Feature 1
    // stays away because ticking it again only restored the starting point.
    expect(result.current.ticks).toEqual(['2', '3']);
    expect(result.current.rightsOf(may(1)).ticks).toEqual(['1', '2']);
    // Whoever picks a role grants all of it.
    act(() => result.current.pickRole(role('seller', ['sale.create', 'sale.list'])));
    act(() => result.current.changeTicks(['1', '2', '3']));
    // After picking a role the ticks stand as a whole, so even an assistant without any features
    // gets all three.
    expect(result.current.rightsOf(may()).ticks).toEqual(['1', '2', '3']);
  });
});
