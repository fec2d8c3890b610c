import type { ImageSourcePropType } from 'react-native';
import type { IconName } from '../../ui';

/** A value under this key of the plain store means that this phone has shown the slides. */
export const HAS_SEEN_ONBOARDING_KEY = 'hasSeenOnboarding';

type Hero = { icon: IconName } | { image: ImageSourcePropType; heroVariant?: 'light' | 'dark' };

export type Slide = Hero & {
  route: `Onboarding${string}Screen`;
  title: string;
  subtitle: string;
  bullets: string[];
  note?: string;
};

/** What the app tells about itself on its first start, in order. */
export const onboardingSlides = [
  {
    route: 'OnboardingWelcomeScreen',
    icon: 'hand-wave',
    title: 'Welcome to Pembra Stores',
    subtitle:
      "Your complete store management solution, built for Zambian businesses. Here's a quick look at what you can do.",
    bullets: [
      'Record sales and process transactions',
      'Manage inventory and stock levels',
      'Track expenses and view reports',
      'ZRA Smart Invoice compliance built in',
    ],
  },
  {
    route: 'OnboardingStoresInfoScreen',
    image: require('../../../assets/images/onboarding-stores.png'),
    heroVariant: 'dark',
    title: 'Manage Your Stores',
    subtitle:
      'Create and run multiple stores from a single account. Switch between them instantly — no logging in and out.',
    bullets: [
      'Create multiple store locations under one account',
      'Invite store assistants with role-based access',
      'Switch between stores with a single tap',
      'Each store has its own inventory, sales, and reports',
    ],
  },
  {
    route: 'OnboardingSalesInfoScreen',
    image: require('../../../assets/images/onboarding-sales.png'),
    title: 'Record Sales Quickly',
    subtitle:
      "Process transactions in seconds and keep a full record of every sale. Your customers won't wait long.",
    bullets: [
      'Add items from your inventory in seconds',
      'Apply discounts per item or on the total',
      'Print or share receipts instantly',
      'Manage sale returns with a full audit trail',
    ],
  },
  {
    route: 'OnboardingInventoryInfoScreen',
    image: require('../../../assets/images/onboarding-inventory.png'),
    title: 'Track Your Inventory',
    subtitle:
      "Always know what's in stock. Get alerts before you run out and never lose a sale to an empty shelf.",
    bullets: [
      'Add items manually or bulk import via CSV',
      'Monitor stock levels in real time',
      'Track stock movements and transfers',
      'Low-stock alerts keep you prepared',
    ],
  },
  {
    route: 'OnboardingReportsInfoScreen',
    image: require('../../../assets/images/onboarding-reports.png'),
    title: 'Business Reports',
    subtitle:
      'Understand your business performance with clear, actionable reports. Know your top sellers, busiest days, and where money goes.',
    bullets: [
      'Daily, weekly & monthly sales summaries',
      'Expense tracking and profit insights',
      'Stock level and inventory reports',
      'Export reports as PDF or share directly',
    ],
  },
  {
    route: 'OnboardingBusinessAssistantInfoScreen',
    image: require('../../../assets/images/onboarding-assistant.png'),
    title: 'AI Store Assistant',
    subtitle:
      "Get instant answers to your business questions — powered by AI and trained on your store's data.",
    bullets: [
      'Ask questions about your sales and stock',
      'Get suggestions to grow your business',
      'Available 24/7 — no waiting, no calls',
      "Learns from your store's own data",
    ],
  },
  {
    route: 'OnboardingZraTaxationInfoScreen',
    icon: 'shield-check',
    title: 'ZRA Smart Invoice',
    subtitle:
      'If your business is VAT-registered in Zambia, every sale must be reported to ZRA in real time. Pembra handles the entire process automatically.',
    bullets: [
      'Auto-submits every invoice to ZRA in real time',
      'Retries automatically if ZRA is temporarily unavailable',
      'Stores your official ZRA receipt numbers',
      'Maintains a full compliance audit log',
    ],
    note: 'Not VAT-registered? You can safely ignore ZRA setup for now. It can be enabled later from the Compliance section of your store dashboard.',
  },
] as const satisfies readonly Slide[];
