/*
 * Holds ready-made questions for the assistant, grouped by subject, as plain data without any
 * logic.
 */
import type { IconName } from '../../ui';

interface StarterGroup {
  title: string;
  icon: IconName;
  starters: readonly { icon: IconName; text: string }[];
}

/**
 * The list and its starters are read-only, so a reader that wants another order has to sort a
 * copy. Icon names are checked against IconName, so a misspelt one fails to compile.
 */
export const QUICK_STARTERS: readonly StarterGroup[] = [
  {
    title: 'Sales',
    icon: 'chart-line',
    starters: [
      { icon: 'trending-up', text: "How can I improve my store's sales?" },
      { icon: 'star-outline', text: 'Show me my best-selling products' },
    ],
  },
  {
    title: 'Inventory',
    icon: 'package-variant',
    starters: [
      { icon: 'clipboard-list-outline', text: 'Help me analyze my inventory levels' },
      { icon: 'package-variant-closed', text: 'What products should I stock for this season?' },
    ],
  },
  {
    title: 'Insights',
    icon: 'lightbulb-on-outline',
    starters: [
      { icon: 'cash-minus', text: 'How can I reduce operating costs?' },
      { icon: 'newspaper-variant-outline', text: 'What are the latest business trends?' },
    ],
  },
];
