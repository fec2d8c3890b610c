import { fireEvent, render, screen } from '@testing-library/react-native';
import { Pressable } from 'react-native';
import { Field, useForm } from '..';
import { RevealContext } from '../forms/reveal';

test('each refusal of a form moves to what is wrong, also where it was marked before', () => {
  const reveal = jest.fn();
  const Form = () => {
    const form = useForm({ name: '' }, [{ field: 'name', problem: () => 'Name is required' }]);
    return (
      <RevealContext.Provider value={reveal}>
        <Field error={form.errors.name} />
        <Pressable accessibilityRole="button" onPress={form.check} />
      </RevealContext.Provider>
    );
  };
  render(<Form />);
  for (const times of [1, 2]) {
    fireEvent.press(screen.getByRole('button'));
    expect(reveal).toHaveBeenCalledTimes(times);
  }
});
