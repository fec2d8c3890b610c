/*
 * Offers a choice between cards and list through Segments; it holds no state, so the parent must
 * pass back the mode it receives from onChange.
 */
import { type Segment, Segments } from '../buttons/Segments';
import type { ViewMode } from './useViewMode';

const segments: Segment<ViewMode>[] = [
  {
    value: 'cards',
    label: 'Cards',
    icon: 'view-grid-outline',
    accessibilityLabel: 'Cards view',
  },
  {
    value: 'list',
    label: 'List',
    icon: 'format-list-bulleted',
    accessibilityLabel: 'List view',
  },
];

type Props = { value: ViewMode; onChange: (mode: ViewMode) => void };

export const ViewModeToggle = (props: Props) => <Segments segments={segments} {...props} />;
