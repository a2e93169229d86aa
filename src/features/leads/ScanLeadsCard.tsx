/*
 * Lists the stands at which badges can be scanned and, below them, how many leads still wait and
 * why. Loading, scanning and opening a lead are the model's work; a tap on a row only calls it.
 * The counts come from a signal shared by the lead screens, not from the model. Where scanning
 * isn't offered, a notice takes the place of both.
 */
import { useEffect } from 'preact/hooks';
import { getMessage } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import type { Stand } from '../../data/records/exhibitors';
import type { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { offlineText } from '../../subjects/lists/ListCard';
import { Icon } from '../../ui/Icon';
import { List } from '../../ui/list/List';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { heldUpLeads } from './CapturedLeads';
import { isOffered, ScanLeadsModel } from './ScanLeadsModel';
import './leads.css';

/** Where the staff of a company choose the stand at which they scan badges. */
export function ScanLeadsCard({ card }: { card: Card }) {
  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading}>
      {isOffered() ? <StandList card={card} heading={heading} /> : <NativeOnly isShown={card.shown.value} />}
    </Page>
  );
}

function StandList({ card, heading }: { card: Card; heading: string }) {
  // The model is made in here and not in the card, so a card that shows only the notice never
  // builds one.
  const model = useModel(card, () => new ScanLeadsModel(card));
  return (
    <div class="leadStands">
      <List
        source={model.stands}
        label={heading}
        row={StandRow}
        emptyText={model.isOpen.value ? 'No matching records found' : offlineText()}
        onTap={model.onTap}
      />
      <Waiting />
    </div>
  );
}

const StandRow = ({ item: { StandName, Name } }: { item: Stand }) => (
  <span class="leadStand">
    <span>
      <bdi class="agendaHeading defaultColor">{StandName}</bdi>
      <bdi class="font14 greyFont">{Name}</bdi>
    </span>
    <Icon css="fas fa-angle-right rightArrow" />
  </span>
);

function Waiting() {
  if (heldUpLeads.value.length === 0) return null;
  // One line for each obstacle: three leads held up by the same one give a single line that ends
  // in 3.
  return (
    <div class="leadsWaiting" role="status">
      {heldUpLeads.value.map(([obstacle, { length }]) => (
        <p key={obstacle}>
          <Icon css="fas fa-cloud-upload-alt" /> {obstacle}: {length}
        </p>
      ))}
    </div>
  );
}

function NativeOnly({ isShown }: { isShown: boolean }) {
  const text = getMessage('NativeOnlyMessage', 'This works in the app on your phone only');
  // Depends on isShown alone, so the alert comes each time the card is shown again and not at
  // every render. The paragraph stays once it is closed.
  useEffect(() => {
    if (isShown) MessageBox.alert('', text);
  }, [isShown]);
  return <p class="leadsNotice">{text}</p>;
}
