import type { ReactNode } from 'react';
import { SurfaceCard, SwitchRow } from '../../ui';

interface SettingProps {
  title: string;
  help: string;
  value: boolean;
  onChange: (value: boolean) => void;
  /** What the setting needs to know while it is on. */
  children?: ReactNode;
}

function SettingSwitch({ title, help, value, onChange, children }: SettingProps) {
  return (
    <SurfaceCard>
      <SwitchRow title={title} subtitle={help} value={value} onValueChange={onChange} />
      {children}
    </SurfaceCard>
  );
}

type SwitchProps = Pick<SettingProps, 'value' | 'onChange'>;

export const AllowNegativeStockSwitch = (props: SwitchProps) => (
  <SettingSwitch
    {...props}
    title="Allow sales when stock runs out"
    help={
      props.value
        ? 'Items can be sold even when their stock is 0.'
        : 'Items that track stock cannot be sold beyond what is in stock.'
    }
  />
);

export const RequireShiftToSellSwitch = (props: SwitchProps) => (
  <SettingSwitch
    {...props}
    title="Require a shift to sell"
    help="Assistants must open a shift before they can make a sale. This does not apply to you as the owner."
  />
);

export const AssistantCodeSwitch = (props: SwitchProps) => (
  <SettingSwitch
    {...props}
    title="Ask assistants for an email code"
    help="When an assistant opens this store, we email them a code. One code works on their device for 4 hours."
  />
);

export const AutoCloseSwitch = (props: SwitchProps & { children?: ReactNode }) => (
  <SettingSwitch
    {...props}
    title="Close open shifts automatically"
    help="Every shift still open at this time closes, unless it was opened in the last 2 hours. Zambia time."
  />
);
