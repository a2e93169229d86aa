/*
 * Lays out the exhibitors page from an ExhibitorsModel, which holds the list, the open tab and the
 * filters. The tab strip writes the model's activeTab; from it the model derives which tab's
 * content is shown and which filter the button in the title bar opens. Without live presentations
 * there is no strip and the plain list remains.
 */
import { getMessage } from '../../core/app';
import type { Exhibitor } from '../../data/records/exhibitors';
import type { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { FilterButton } from '../../subjects/filters/FilterButton';
import { ListPanel } from '../../subjects/lists/ListCard';
import type { ListGroup } from '../../ui/list/lines';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { TabStrip } from '../../ui/tabs/TabStrip';
import { CompanyRow } from './companies/CompanyRow';
import { RankHeading } from './companies/RankHeading';
import { ExhibitorsModel, TABS } from './ExhibitorsModel';
import { PresentationsTab } from './presentations/PresentationsTab';

/** The companies that show at the event, and beside them their live presentations while there are any. */
export function ExhibitorsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new ExhibitorsModel(card));
  const heading = plainText(card.component.Heading);
  // Each tab has its own filter. As the key of the button, it makes Preact mount a new button when
  // the tab changes, so nothing of the other filter's button is carried over.
  const filter = model.shownFilter;
  return (
    <Page
      title={heading}
      buttons={<FilterButton key={filter} isFiltered={filter.isFilterApplied} onClick={model.onFilter} />}
    >
      <div class="listCard vorlanTabPanel">
        {model.hasLivePresentations.value && <TabStrip tabs={tabsOf(model)} active={model.activeTab} label={heading} />}
        {model.showsPresentations.value ? (
          <PresentationsTab model={model} />
        ) : (
          <ListPanel model={model} row={ExhibitorRow} heading={rankHeading} emptyText="No matching records found" />
        )}
      </div>
    </Page>
  );
}

/**
 * The first company speaks for its whole group, so this relies on groups whose members share a
 * rank or an initial.
 */
const rankHeading = ({ items }: ListGroup<Exhibitor>) => <RankHeading company={items[0]} />;

const tabsOf = ({ presentationsTitle }: ExhibitorsModel) => [
  { id: TABS.exhibitors, title: getMessage('Exhibitors', 'Exhibitors') },
  { id: TABS.presentations, title: presentationsTitle },
];

/**
 * The booth number stands below the name, and is left out when empty.
 */
const ExhibitorRow = ({ item, model }: { item: Exhibitor; model: ExhibitorsModel }) => (
  <CompanyRow company={item} photo={model.hasLogos} text={item.BoothNumber} />
);
