/*
 * Draws the ticket page from the signals of one InAppPurchasesModel, which useModel ties to the
 * card. The page, its rows and the summary each read the signals they need while they render, so a
 * new choice or total is drawn without any state kept here. Control goes the other way through the
 * model's methods: a tap on a row, a pull to refresh, the submit button, and mayLeave when the
 * attendee wants to go.
 */
import { useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { InAppPurchase } from '../../../data/records/content';
import { pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { emptyTextOf } from '../../../subjects/lists/ListCard';
import { PullToRefresh } from '../../../ui/list/PullToRefresh';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { ContactContent } from '../contacts/ContactRow';
import { InAppPurchasesModel } from './InAppPurchasesModel';
import { PurchaseWidget } from './PurchaseWidget';
import { formatAmounts } from './tickets';
import './InAppPurchasesCard.css';

interface Props {
  model: InAppPurchasesModel;
}

/** Tickets for the event's functions. A form rather than a list: all of its rows stay drawn, with what was typed. */
export function InAppPurchasesCard({ card }: { card: Card }) {
  const model = useModel(card, () => new InAppPurchasesModel(card));
  const scroller = useRef<HTMLDivElement>(null);
  const rows = model.rows.value;
  // Becomes false as soon as there is one row, so the paragraph below is left out and no text has
  // to be looked up.
  const emptyText = rows.length === 0 && emptyTextOf(model, null);
  const pullTexts = pullRefreshUpdateTexts(model.store.refreshed.value);
  return (
    <Page title={plainText(card.component.Heading)} mayLeave={model.mayLeave} holdsCard>
      <div class="inAppPurchaseContainer">
        <div ref={scroller} class="list noticeFloor">
          <PullToRefresh scroller={scroller} texts={pullTexts} onRefresh={model.onRefresh}>
            <ul class="inAppPurchases">
              {rows.map((item) => (
                <Row key={item.Id} item={item} model={model} />
              ))}
            </ul>
            {emptyText && <p class="list__empty">{emptyText}</p>}
          </PullToRefresh>
        </div>
        <Summary model={model} />
      </div>
    </Page>
  );
}

/**
 * Joins a row of the organiser with the attendee's choice for it. Rows and choices are separate
 * lists, because a row that sells nothing, or not at this moment, is still shown but has no
 * choice.
 */
function Row({ item, model }: Props & { item: InAppPurchase }) {
  // Looked up by Id on each render, since the model replaces its TicketChoice objects when the
  // offer changes or the page starts over. Undefined for a row that isn't on sale, whose box then
  // stays empty.
  const choice = model.choices.value.find((choice) => choice.item.Id === item.Id);
  const invalid = model.invalidEmail.value;
  // A tap on a link within the row's content is left to the link. Without the check it would reach
  // the model's onTap as well.
  const onClick = ({ target }: MouseEvent) => target instanceof Element && !target.closest('a') && model.onTap(item);
  return (
    <li>
      {/* biome-ignore lint/a11y: a picture, the only row that opens anything, is a button inside it */}
      <div onClick={onClick}>
        <ContactContent item={item} opens={item.Label === 'Image'} />
      </div>
      <div id={`box-${item.Id}`}>
        {choice && <PurchaseWidget choice={choice} invalidEmail={invalid?.choice === choice ? invalid : null} />}
      </div>
    </li>
  );
}

/**
 * The button is marked with aria-disabled, which doesn't stop clicks. It relies on onSubmit to
 * return early when nothing is chosen or an order is under way.
 */
function Summary({ model }: Props) {
  const total = model.total.value;
  const invalid = model.invalidEmail.value;
  // The guest is counted from 0 in the model and from 1 on the page: guest 0 is announced as
  // "Guest 1".
  const invalidText = getMessage('InvalidEmailProvidedForGuest', 'Invalid Email Provided for Guest {0}');
  return (
    <footer class="ticketSummary">
      <p class="inAppPurchaseSummary" role="status">
        {total.tickets > 0 &&
          `${getMessage('Total', 'Total')}: ${total.tickets} ${getMessage('Tickets', 'Tickets')} - ${formatAmounts(total)}`}
      </p>
      {invalid && (
        <p class="invalidEmailLabel" role="alert">
          {invalidText.replace('{0}', String(invalid.guest + 1))}
        </p>
      )}
      <button
        type="button"
        class="nicButtonMajor inAppPurchaseButton"
        aria-disabled={total.tickets === 0 || model.isOrdering.value}
        onClick={() => model.onSubmit()}
      >
        {getMessage('Submit', 'Continue')}
      </button>
    </footer>
  );
}
