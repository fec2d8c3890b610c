/*
 * Builds the menu of one store for the member who asks. A fixed table of sections names each
 * screen with the rights that open it; the route keeps the entries the member may open, numbers
 * them and drops sections left empty. The answer also carries the member's role and full list of
 * rights.
 */
import { Hono } from 'hono';
import { may } from '../access';
import { done, type Env } from '../answers';
import { REPORTS } from '../dashboard/reports/tables';
import { ALL_FEATURES, type Feature } from './features';

/**
 * The order matters: the route skips exactly three places and takes all the rest as rights. Typing
 * them as Feature makes a misspelled right fail to compile.
 */
type Entry = readonly [
  screen: string,
  label: string,
  icon: string,
  /** Any one of them opens the screen; everybody sees a screen without. */
  ...features: Feature[],
];

/**
 * Sections and entries are sent in the order written here. Reports gathers its rights from the
 * report table, so a report added there also opens this entry, and a right that occurs twice does
 * no harm.
 */
const SECTIONS: readonly { title: string; entries: readonly Entry[] }[] = [
  { title: 'Overview', entries: [['home', 'Home', 'home']] },
  {
    title: 'Selling',
    entries: [
      ['sales', 'Sales', 'cash-register', 'sale.list'],
      ['salesReturns', 'Sales Returns', 'keyboard-return', 'salesReturn.list'],
      ['customers', 'Customers', 'account-group-outline', 'customer.list'],
      ['shifts', 'Shifts', 'clock-outline', 'shift.list'],
    ],
  },
  {
    title: 'Stock',
    entries: [
      ['businessItems', 'Items', 'package-variant-closed', 'businessItem.list'],
      ['stockLevels', 'Stock Levels', 'chart-box-outline', 'inventory.view'],
      ['storageCenters', 'Storage Centers', 'warehouse', 'storageCenter.list'],
      ['storageCenterTransfers', 'Storage Moves', 'swap-horizontal', 'storageCenterTransfer.list'],
      [
        'stockTransfer',
        'Stock Transfer',
        'truck-outline',
        'inventory.transferStock',
        'inventory.receiveTransfer',
      ],
    ],
  },
  {
    title: 'Buying',
    entries: [
      ['purchases', 'Purchases', 'cart-arrow-down', 'purchase.list'],
      ['purchasesReturns', 'Purchases Returns', 'cart-arrow-up', 'purchasesReturn.list'],
      ['suppliers', 'Suppliers', 'truck-delivery-outline', 'supplier.list'],
      ['expenses', 'Expenses', 'wallet-outline', 'expense.list'],
    ],
  },
  {
    title: 'Business',
    entries: [
      [
        'reports',
        'Reports',
        'file-chart-outline',
        ...Object.values(REPORTS).map(({ right }) => right),
      ],
      ['storeAssistants', 'Store Assistants', 'account-tie-outline', 'storeAssistant.list'],
      ['aiAssistant', 'Assistant Chat', 'robot-outline', 'aiAssistant.chat'],
      ['zraSmartInvoice', 'ZRA Smart Invoice', 'file-percent-outline', 'reports.taxation'],
      ['integrations', 'Integrations', 'puzzle-outline', 'reports.taxation'],
    ],
  },
];

export const navigationRoutes = new Hono<Env>().get('/store/:storeId/navigation', (c) => {
  const member = c.get('member');
  // Numbering comes after filtering, so sortOrder has no gaps: a member with only inventory.view
  // gets Stock Levels as 1, not 2. It starts again in each section. The Overview section always
  // remains, since Home asks for no right.
  const sections = SECTIONS.map(({ title, entries }) => ({
    title,
    items: entries
      .filter(
        ([, , , ...features]) =>
          features.length === 0 || features.some((feature) => may(member, feature)),
      )
      .map(([screen, label, icon], place) => ({
        label,
        icon,
        sortOrder: place + 1,
        target: { screen },
      })),
  })).filter(({ items }) => items.length > 0);
  // Managing integrations follows ownership alone, so no granted right turns it on.
  return done(c, {
    role: member.roleKey,
    features: ALL_FEATURES.filter((feature) => may(member, feature)),
    canManageIntegrations: member.isOwner,
    sections,
  });
});
