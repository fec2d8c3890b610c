import {
  type AlertPresenter,
  type AlertRequest,
  OK_CHOICE,
  type PresentedAlert,
} from './alertTypes';

export type { AlertPresenter, AlertRequest, PresentedAlert } from './alertTypes';

let presenter: AlertPresenter | null = null;
let waiting: PresentedAlert[] = [];

/** Shows the app's own dialog, since browsers bring no alert with choices of one's own. */
export function systemAlert(request: AlertRequest): Promise<string | null> {
  return new Promise((answer) => {
    const alert = { ...request, choices: request.choices ?? [OK_CHOICE], answer };
    if (presenter) presenter(alert);
    else waiting.push(alert);
  });
}

export function setAlertPresenter(next: AlertPresenter | null): void {
  presenter = next;
  if (!next) return;
  const held = waiting;
  waiting = [];
  held.forEach(next);
}
