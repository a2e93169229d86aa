/*
 * Shows an exhibitor's stand and ties it to a `StandVisit` that lives as long as the page. The
 * visit decides whether the page may be left and what `RequestArea` offers at its foot. Whether
 * staff can be reached comes from presence and from the exhibition being on, and the area is there
 * only for those logged in.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { loggedIn } from '../../../core/attendee';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { Exhibitor } from '../../../data/records/exhibitors';
import { nameOf } from '../../../subjects/people/appearance';
import { getOnlineIds } from '../../../subjects/presence/StayOnlineHelper';
import { usePresence } from '../../../subjects/presence/usePresence';
import { ToolsList } from '../../../subjects/tools/ToolsList';
import { Page } from '../../../ui/pages/Pages';
import { CompanyAbout } from '../companies/CompanyAbout';
import { Representatives } from '../companies/Representatives';
import type { ExhibitorsModel } from '../ExhibitorsModel';
import { RequestArea } from '../request/RequestArea';
import { StandVisit } from '../request/StandVisit';
import { getTools } from './getTools';
import './ExhibitorPage.css';

interface Props {
  exhibitor: Exhibitor;
  model: ExhibitorsModel;
}

/** The stand of an exhibitor. */
export function ExhibitorPage({ model, ...props }: Props) {
  const exhibitor = model.store.latest(props.exhibitor);
  const { card } = model;
  // Made in the initialiser of the state, so that drawing again keeps the visit, and with it the
  // place in the queue.
  const [visit] = useState(() => new StandVisit(exhibitor));
  useEffect(() => {
    processTrackingPoint('Visit Exhibitor', exhibitor.Id);
    // Leaves the stand however the page goes, also when `mayLeave` was not asked.
    return () => visit.dispose();
  }, []);
  usePresence(card, 'exhibitors');

  const people = exhibitor.Contacts ?? [];
  // Looks at all contacts, not just the named ones: one of them online is enough.
  const isOnline = people.some(({ Id }) => getOnlineIds('exhibitors').has(Id));
  // Who has withdrawn their name can be reached all the same.
  const named = people.filter((person) => nameOf(person));
  // Undefined when nobody has a name, which gives the lower height of 80. The first person's
  // position and organization decide for the whole list.
  const [first] = named;
  // `mayLeave` asks before a place or a meeting is lost, and the card is held for as long as the
  // request is open.
  return (
    <Page title={getMessage('Details') ?? ''} mayLeave={visit.mayLeave} holdsCard={visit.isOpen.value}>
      <div id="exhibitorDetailsContainer" class="exhibitorPage">
        <div class="exhibitorPage__about page__middle noticeFloor">
          <article class="personPage">
            <CompanyAbout company={exhibitor} component={card.component}>
              {exhibitor.BoothNumber && <p dir="auto">{exhibitor.BoothNumber}</p>}
            </CompanyAbout>
            <Representatives
              people={named}
              card={card}
              presence="exhibitors"
              initialHeight={first?.Position && first.Organization ? 90 : 80}
              hideExpandButton={named.length === 1}
            />
            <div id="exhibitorTools">
              <ToolsList tools={getTools(exhibitor, model)} onOpen={(tool) => tool.open()} />
            </div>
          </article>
        </div>
        {loggedIn() && <RequestArea visit={visit} isStaffed={model.isExhibitionOn.value && isOnline} />}
      </div>
    </Page>
  );
}
