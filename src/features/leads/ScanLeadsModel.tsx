import { signal } from '@preact/signals';
import { getMessage, getQueryString, isNative } from '../../core/app';
import { scanCode } from '../../core/device/capture';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { whenBackOnline } from '../../core/offline/connection';
import type { MobileAppComponent } from '../../core/records';
import { tellFailure, underBriefMask } from '../../core/waiting/underMask';
import type { Stand } from '../../data/records/exhibitors';
import { Collection } from '../../data/stores/Collection';
import { Stands } from '../../data/stores/stores';
import type { Card } from '../../navigation/cards/Card';
import type { LeadQuestion } from '../../subjects/leads/leadQuestions';
import { lookForWaitingLeads } from './CapturedLeads';
import { type LeadConfiguration, loadConfiguration, readConfiguration } from './configuration';
import { LeadPage } from './LeadPage';
import { findLead } from './whoseBadge';

interface ScanLeadsComponent extends MobileAppComponent {
  /** "BarcodeReader": a reader in the hand types the code. Otherwise the camera reads it. */
  ScanMode?: string | null;
}

const LOADING = 'Loading the stands';

/** A browser has no scanner, but a link from a virtual stand can bring the code. */
export const isOffered = () => isNative() || getQueryString('virtualMode') !== '';

/** The staff of a stand scan one badge after another. */
export class ScanLeadsModel {
  readonly stands = new Collection<Stand>(Stands);
  readonly isOpen = signal(false);
  private questions: readonly LeadQuestion[] = [];
  private stand: Stand | undefined;
  readonly dispose = whenBackOnline(() => {
    if (this.card.shown.peek() && !this.isOpen.peek()) this.onShow();
  });

  constructor(private readonly card: Card) {}

  /** At a company's only stand the scanner opens by itself, though never over another screen or an open lead. */
  async onShow() {
    lookForWaitingLeads();
    if (!this.isOpen.peek()) await this.open();
    const [only, ...others] = this.stands.records;
    const isOnTop = this.card.shown.peek() && this.card.stack.depth === 1;
    if (isOnTop && only && others.length === 0 && !this.stand) await this.onTap(only);
  }

  /** Whoever comes back to the card chooses a stand anew. */
  onHide() {
    this.stand = undefined;
  }

  readonly onTap = async (stand: Stand) => {
    this.stand = stand;
    await this.scan(stand);
  };

  /** Reads the badge of the next visitor, until one is somebody's or the attendee gives up. */
  private async scan(stand: Stand): Promise<void> {
    const { stack, component } = this.card;
    const text = await readBadge(component);
    if (!text) return;
    const badge = { text, componentId: component.Id };
    const person = await findLead(text, component.Id);
    if (this.stand !== stand) return;
    if (!person) return (await askToRepeat()) ? this.scan(stand) : undefined;
    const lead = { badge, exhibitionId: stand.ExhibitionId, leadManagementResponseId: '' };
    stack.push(() => <LeadPage person={person} questions={this.questions} lead={lead} place={this.card} />);
  }

  /** Nobody who has a copy waits for the platform. */
  private async open() {
    const { Id } = this.card.component;
    const held = await readConfiguration(Id);
    const loading = loadConfiguration(Id).then((configuration) => this.use(configuration));
    if (held) {
      this.use(held);
      loading.catch((error) => logFailure(LOADING, error));
    } else {
      const text = getMessage('UnableToLoadData');
      await underBriefMask(() => loading).catch((error) => tellFailure({ what: LOADING, text }, error));
    }
  }

  private use({ Stands, Questions }: LeadConfiguration) {
    this.stands.replace(Stands ?? []);
    this.questions = Questions ?? [];
    this.isOpen.value = true;
  }
}

/** Null when the attendee gives up. A link from a virtual stand names the visitor. */
async function readBadge({ ScanMode }: ScanLeadsComponent) {
  const visitor = getQueryString('virtualContext');
  if (visitor) return visitor;
  if (ScanMode !== 'BarcodeReader') return scanCode({ actionPrompt: true });
  return MessageBox.prompt({ title: getMessage('PleaseScanBarcode'), actionPrompt: true });
}

const askToRepeat = () =>
  MessageBox.confirm(getMessage('Error', 'Error'), getMessage('NoRecordsFound', 'No records found'), {
    yesButtonText: getMessage('TryAgain', 'Try again'),
    noButtonText: getMessage('Cancel', 'Cancel'),
  });
