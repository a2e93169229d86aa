import { effect } from '@preact/signals';
import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { findItem, programme, readProgramme } from '../../../data/programme/programme';
import type { Speaker, SpeakerPresentation } from '../../../data/records/people';
import { peopleBy } from '../../../data/stores/peopleBy';
import { Speakers } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { DirectoryStore } from '../../../subjects/directories/DirectoryStore';
import { ListModel } from '../../../subjects/lists/ListModel';
import { type DisplayOrder, displayOrderOf, ORGANIZATION_FIRST } from '../directory/displayOrder';
import { SpeakerPage } from './SpeakerPage';

export class SpeakersModel extends ListModel<Speaker> {
  readonly order: DisplayOrder;
  /** What the programme has listed since the card was opened. Of other sessions only the speakers' records tell. */
  private readonly listed = new Set<string>();

  constructor(card: Card) {
    const order = displayOrderOf(card.component.DisplayOrder, ORGANIZATION_FIRST);
    super(card, new DirectoryStore<Speaker>({ ...Speakers, ...peopleBy[order.by] }, card.component.Id));
    this.order = order;
    this.endings.push(
      this.store.followDevice(),
      effect(() => {
        for (const { item } of programme.value) this.listed.add(item.AgendaItemId?.toLowerCase() ?? '');
      }),
    );
  }

  override onTap(tapped: Speaker) {
    const latest = () => {
      const speaker = this.store.latest(tapped);
      return { ...speaker, Presentations: speaker.Presentations?.flatMap((copy) => this.asPlanned(copy)) };
    };
    this.card.stack.push(() => <SpeakerPage speaker={latest()} card={this.card} />);
  }

  /** The speaker's record has a copy of each session, from when it was published. The programme is newer. */
  private asPlanned(copy: SpeakerPresentation): SpeakerPresentation[] {
    const id = copy.AgendaItemId?.toLowerCase() ?? '';
    const session = findItem(id)?.item;
    if (!session) return this.listed.has(id) ? [] : [copy];
    const { Name, Location, DateString, StartTime, EndTime } = session;
    return [{ ...copy, Name, Location, Date: session.Date, DateString, StartTime, EndTime }];
  }

  /** A browser keeps no speakers. Without a network the list itself says that they will come. */
  protected override async open() {
    return (this.store.isStored || isOnline()) && super.open();
  }

  /** Presentations lead into their sessions. */
  protected override onOpened() {
    readProgramme().catch((error) => logFailure('Reading the programme', error));
  }
}
