interface AlertChoice {
  key: string;
  label: string;
  destructive?: boolean;
}

export interface AlertRequest {
  title: string;
  message?: string;
  /** Defaults to a single "OK". */
  choices?: AlertChoice[];
  /** Whether back or a tap outside closes it without a choice. */
  dismissible?: boolean;
}

export interface PresentedAlert extends AlertRequest {
  choices: AlertChoice[];
  /** To be called once, with the chosen key or null when the alert was dismissed. */
  answer: (key: string | null) => void;
}

export type AlertPresenter = (alert: PresentedAlert) => void;

export const OK_CHOICE: AlertChoice = { key: 'ok', label: 'OK' };
