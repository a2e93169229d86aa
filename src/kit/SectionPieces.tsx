/*
 * Shows pieces that divide a page or lie across it: tabs, sections that open, bars for queues and
 * the bar of a support request. The tabs are built from plain lists of titles by one helper, which
 * holds the active tab. The bars have fixed positions and empty handlers, so no real queue is
 * needed to see them.
 */
import { useSignal } from '@preact/signals';
import { LiveSupportDetails } from '../features/support/LiveSupportDetails';
import { PositionBar, QueueBar } from '../subjects/queues/QueueBar';
import { Accordion } from '../ui/pieces/Accordion';
import { ScrollableTabPanel } from '../ui/tabs/ScrollableTabPanel';
import { Piece, State } from './Piece';

/**
 * Two lists, one short and one long, so that the strip is seen both at rest and when it has to
 * scroll.
 */
const FEW = ['Overall', 'Today'];
const MANY = ['Speakers', 'Attendees', 'Online now', 'Invitations', 'Connections', 'Blocked'];

/**
 * Longer than the 64 pixels of the first accordion, so that there is something left to open.
 */
const PROFILE =
  'We plant where nobody thought a tree would fit: between tram lines, on roofs, in the gap where a parking bay used to be. Since 2009 our nursery has grown eleven thousand street trees, each with a name, a place and somebody who waters it in July.';

/**
 * The three accordions differ in one thing each: a glimpse of 64 pixels, no `initialHeight` at
 * all, and a text so short that its button is hidden.
 */
export function SectionPieces() {
  return (
    <>
      <Piece
        name="ScrollableTabPanel"
        from="ui/tabs/ScrollableTabPanel"
        purpose="A feature's tabs. The active one stays in sight; TabStrip is the strip alone."
      >
        <Tabs name="Few" titles={FEW} />
        <Tabs name="More than fit" titles={MANY} />
      </Piece>
      <Piece name="Accordion" from="ui/pieces/Accordion" purpose="A section that starts with a glimpse, or with none.">
        <State name="From 64 pixels, closed, and without a button">
          <div class="kitText">
            <Accordion title="Profile" initialHeight={64}>
              {PROFILE}
            </Accordion>
            <Accordion title="Representatives">{PROFILE}</Accordion>
            <Accordion title="Address" initialHeight={64} hideExpandButton>
              Stand 14, Market Hall
            </Accordion>
          </div>
        </State>
      </Piece>
      <Piece
        name="QueueBar"
        from="subjects/queues/QueueBar"
        purpose="For asking for somebody's time, and waiting for it."
      >
        <PositionBar name="kit" text="Position in the Queue" position={3} />
        <QueueBar itemId="kitRequest" text="Request Live Chat" icon="fas fa-comments" colour="green" onTap={() => {}} />
        <QueueBar itemId="kitCancel" text="Cancel Request" icon="fas fa-times" colour="red" onTap={() => {}} />
      </Piece>
      <Piece name="homeBar" from="navigation/home/homeBar" purpose="What lies across the home screen for a while.">
        <LiveSupportDetails icon={{ CssClass: 'fa fa-life-ring' }} positionInQueue={3} onCancel={() => {}} />
      </Piece>
    </>
  );
}

/**
 * Each use has its own active tab, so the two strips don't move each other.
 */
function Tabs({ name, titles }: { name: string; titles: string[] }) {
  // Holds the id of a tab, and ids are the titles, so the first title opens the first tab. Titles
  // must differ for this to work. The fallback is there because the list could be empty as far as
  // the type tells. Only the second tab, at index 1, gets a badge: Today in one strip, Attendees
  // in the other.
  const active = useSignal(titles[0] ?? '');
  return (
    <State name={name}>
      <ScrollableTabPanel
        active={active}
        label={name}
        tabs={titles.map((title, index) => ({
          id: title,
          title,
          badge: index === 1 ? 3 : undefined,
          // Drawn from the title alone, which is enough to see which tab is open.
          draw: () => <p class="kitText">{title}</p>,
        }))}
      />
    </State>
  );
}
