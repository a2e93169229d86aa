/*
 * Lists the sponsors in groups, with a search field, and opens a sponsor's page on a tap.
 * `SponsorsModel` ties the card to the store of sponsors; `ListCard` draws what the model holds,
 * and the search works on the same store. The first company of a group gives the heading for all
 * of it.
 */
import { getMessage } from '../../../core/app';
import type { Sponsor } from '../../../data/records/exhibitors';
import { Sponsors } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { DirectorySearch } from '../../../subjects/lists/DirectorySearch';
import { ListCard } from '../../../subjects/lists/ListCard';
import { ListModel } from '../../../subjects/lists/ListModel';
import { CompanyRow } from '../companies/CompanyRow';
import { RankHeading } from '../companies/RankHeading';
import { SponsorPage } from './SponsorPage';

/** The companies that pay for the event, by what they give. */
export function SponsorsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new SponsorsModel(card));
  return (
    <ListCard
      model={model}
      row={SponsorRow}
      heading={({ items }) => <RankHeading company={items[0]} />}
      emptyText="No matching records found"
    >
      <DirectorySearch placeholder={getMessage('Search', 'Search')} store={model.store} />
    </ListCard>
  );
}

class SponsorsModel extends ListModel<Sponsor> {
  constructor(card: Card) {
    super(card, Sponsors);
  }

  override onTap(sponsor: Sponsor) {
    // The latest record is fetched when the page is drawn and not at the tap, so the page need not
    // show the row's older one.
    this.card.stack.push(() => <SponsorPage sponsor={this.store.latest(sponsor)} card={this.card} />);
  }
}

/**
 * Photos need an explicit true; a card without the setting shows none.
 */
const SponsorRow = ({ item, model }: { item: Sponsor; model: SponsorsModel }) => (
  <CompanyRow company={item} photo={model.card.component.IncludePhoto === true} />
);
