let notice: string | null = null;

/** Leaves a text for the transfers screen, which shows it when the user comes back to it. */
export const setTransferNotice = (text: string): void => {
  notice = text;
};

export function takeTransferNotice(): string | null {
  const taken = notice;
  notice = null;
  return taken;
}
