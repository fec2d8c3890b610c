import { Muted } from '../../ui';

interface CardNoteProps {
  children: string;
  /** Above and below the text. */
  room?: number;
  color?: string;
}

/** What a card says in place of its figures. */
export const CardNote = ({ children, room = 16, color }: CardNoteProps) => (
  <Muted color={color} style={{ textAlign: 'center', paddingVertical: room }}>
    {children}
  </Muted>
);
