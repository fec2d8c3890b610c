/*
 * Lists the best sellers in the order in which they arrive, each with its rank, the amount sold
 * and its selling price. The rank is simply the position in the list, so the caller must hand the
 * items over already sorted.
 */
import { useBusinessItemLabels } from '../../../items/useBusinessItemLabels';
import { useCurrency } from '../../../state/openStore';
import { Strong } from '../../../ui';
import { formatStatAmount } from '../figures';
import { HomeList } from '../HomeList';
import { DashboardListItemCard, ListTile } from './DashboardListItemCard';
import { soldText, type TopSellingItem } from './itemTexts';

/**
 * The cut comes after the caller's sorting, so these are the first five and not a choice made
 * here.
 */
const MOST_ROWS = 5;

interface TopSellingListProps {
  items: readonly TopSellingItem[];
  onPress: (() => void) | undefined;
}

export function TopSellingList({ items, onPress }: TopSellingListProps) {
  const { pluralTitle } = useBusinessItemLabels();
  // An empty currency is filtered out below, so a price of 12.5 reads "ZMW 12.5" with a currency
  // and plain "12.5" without one, with no stray space in front.
  const currency = useCurrency();
  return (
    <HomeList title="Top selling" link={`${pluralTitle} ›`} onPress={onPress}>
      {items.slice(0, MOST_ROWS).map((item, place) => (
        <DashboardListItemCard
          key={item.businessItemId}
          title={item.businessItemName ?? '—'}
          subtitle={soldText(item)}
          leading={<ListTile text={String(place + 1)} place={place} />}
          trailing={
            <Strong>
              {[currency, formatStatAmount(item.businessItemSellingPrice)]
                .filter(Boolean)
                .join(' ')}
            </Strong>
          }
          onPress={onPress}
        />
      ))}
    </HomeList>
  );
}
