export interface StoreNavigationItem {
  label: string;
  icon: string;
  sortOrder: number;
  /** `screen` is the drawer's route key ("sales", "businessItems"). */
  target: { screen: string };
}

export interface StoreNavigationSection {
  title: string;
  items: StoreNavigationItem[];
}

/** What the service lets the user see and do in one store. */
export interface StoreNavigation {
  /** Granted feature keys ("sale.create"), in any case. */
  features?: string[];
  /** "owner" for the owner; any other text is somebody else. */
  role?: string | null;
  /** Only an explicit false means something: it takes the right away. */
  canManageIntegrations?: boolean;
  sections?: StoreNavigationSection[];
}
