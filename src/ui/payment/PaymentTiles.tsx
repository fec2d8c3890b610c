import { ChoiceTiles } from '../forms/ChoiceTiles';
import type { PaymentMethod } from './paymentMethods';

interface Props {
  methods: readonly PaymentMethod[];
  value: string;
  onChange: (code: string) => void;
  disabled?: boolean;
}

export const PaymentTiles = ({ methods, ...choice }: Props) => (
  <ChoiceTiles
    label="Payment Method"
    choices={methods}
    perRow={methods.length === 4 ? 2 : 3}
    {...choice}
  />
);
