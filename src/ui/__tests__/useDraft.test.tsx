import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { endDraft } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { endingDraft, useDraft } from '../forms/useDraft';
import { useForm } from '../forms/useForm';

const openScreen = (total: number) =>
  renderHook(
    ({ total }: { total: number }) => useDraft('sale', { method: 'cash', paid: String(total) }),
    {
      initialProps: { total },
      wrapper: ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>,
    },
  );

test('what was typed outlives its screen, what was not follows, and nothing goes over to the next record', () => {
  const first = openScreen(58);
  act(() => first.result.current.change({ method: 'credit' }));
  first.unmount();

  const again = openScreen(112);
  expect(again.result.current.values).toEqual({ method: 'credit', paid: '112' });
  act(() => again.result.current.change({ paid: '100' }));
  again.rerender({ total: 130 });
  expect(again.result.current.latest()).toEqual({ method: 'credit', paid: '100' });

  act(() => void store.dispatch(endDraft('sale')));
  expect(again.result.current.values).toEqual({ method: 'cash', paid: '130' });
});

test('a late answer ends what was sent, and not the next record', () => {
  const { result } = openScreen(58);
  const sent = (method: string) => {
    act(() => result.current.change({ method }));
    return endingDraft('sale');
  };
  const first = sent('credit');
  act(() => void store.dispatch(endDraft('sale')));
  const second = sent('card');
  act(first);
  expect(result.current.values.method).toBe('card');
  act(second);
  expect(result.current.values.method).toBe('cash');
});

test('a form finds again what was typed into it, but for its secrets', () => {
  const open = () =>
    renderHook(() =>
      useForm({ name: 'Ada', email: '', password: '' }, [], {
        draft: { name: 'account', secrets: ['password'] },
      }),
    );
  const first = open();
  act(() => first.result.current.change({ email: 'a@b.test', password: 'Secret123' }));
  first.unmount();
  expect(open().result.current.values).toEqual({ name: 'Ada', email: 'a@b.test', password: '' });
  store.dispatch(endDraft('account'));
  expect(open().result.current.values.email).toBe('');
});
