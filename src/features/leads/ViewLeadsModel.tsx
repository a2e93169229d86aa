/*
 * Joins two sources into one list: leads waiting on this device, grouped by what holds them up,
 * and the store's own groups after them. Paging, keys and the question are passed through to the
 * store. A tap opens LeadPage with the latest answers known here, which may be a change that
 * hasn't been sent yet.
 */
import { computed } from '@preact/signals';
import { isOnline } from '../../core/offline/connection';
import type { MobileAppComponent } from '../../core/records';
import type { ViewLead } from '../../data/records/people';
import type { Card } from '../../navigation/cards/Card';
import { ListModel } from '../../subjects/lists/ListModel';
import type { ListSource } from '../../ui/list/lines';
import { answersOf, type CapturedLead, heldUpLeads, lookForWaitingLeads, waitingLeads } from './CapturedLeads';
import { readQuestions } from './configuration';
import { LeadPage } from './LeadPage';
import { leadsOf } from './leadList';

interface ViewLeadsComponent extends MobileAppComponent {
  ViewLeads?: ViewLead[] | null;
}

/** Whom the company has met: first those that only this device knows, then what the platform has. */
export class ViewLeadsModel extends ListModel<ViewLead> {
  override readonly list: ListSource<ViewLead>;

  constructor(card: Card) {
    super(card, leadsOf(card.component.Id));
    const { store } = this;
    // Reads both signals, so the list follows when a lead is captured or sent, or when the store
    // changes.
    const groups = computed(() => {
      const heldUp = heldUpLeads.value.map(([heading, leads]) => ({ heading, items: leads.map(asListed) }));
      return [...heldUp, ...store.groups.value];
    });
    this.list = {
      groups,
      question: store.question,
      keyOf: (lead) => store.keyOf(lead),
      // Rows made by asListed carry the waiting lead's own id and match here, so they don't open.
      // A listed lead keeps the platform's Id and opens even while a change to it waits.
      opens: ({ Id }) => !waitingLeads.peek().some(({ id }) => id === Id),
      nextPage: () => store.nextPage(),
    };
  }

  /** Offline there is no telling what has come since, so the list goes by names. */
  override onShow() {
    const { entry } = this.store;
    lookForWaitingLeads();
    this.store.arrange(isOnline() ? entry : { ...entry, ...entry.offline });
    return super.onShow();
  }

  /** The event's own record holds the leads that were there when it was published. */
  protected override async open() {
    const isOpened = await super.open();
    const { ViewLeads }: ViewLeadsComponent = this.card.component;
    // Fills in only when the store still isn't open, so leads that it has already loaded aren't
    // overwritten.
    if (!this.store.isOpen && ViewLeads) this.store.replace(ViewLeads);
    return isOpened;
  }

  override async onTap(lead: ViewLead) {
    const { component, stack } = this.card;
    const { Id, ContactId, ExhibitionId } = lead;
    const questions = lead.Questions ?? (await readQuestions());
    // captureLead appends, so after two unsent changes to one lead the last match holds the newer
    // answers. Without a match the form takes those in the questions.
    const waiting = waitingLeads.peek().findLast(({ leadManagementResponseId }) => leadManagementResponseId === Id);
    // Id names the response here, so the person gets ContactId in its place. The draft goes by the
    // response as well, not by the badge text.
    stack.push(() => (
      <LeadPage
        person={{ ...lead, Id: ContactId ?? undefined }}
        questions={questions}
        answers={waiting && answersOf(waiting)}
        lead={{
          exhibitionId: ExhibitionId ?? '',
          badge: { text: ContactId ?? '', componentId: component.Id },
          leadManagementResponseId: Id,
        }}
        dynamicDocumentId={component.DynamicDocumentId}
        place={this.card}
      />
    ));
  }
}

/**
 * The spread must come first: the person's Id moves to ContactId, and the lead's own id takes its
 * place.
 */
const asListed = ({ id, person, exhibitionId }: CapturedLead): ViewLead => ({
  ...person,
  Id: id,
  ContactId: person.Id,
  ExhibitionId: exhibitionId,
});
