import { batch, signal } from '@preact/signals';
import { getUserDetails } from '../../../core/attendee';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { repeat } from '../../../core/waiting/repeat';
import { Turns } from '../../../core/waiting/Turns';
import { CloudTable } from '../../../data/cloud/CloudTable';
import { get } from '../../../data/rest';
import type { BreakoutTokens } from '../breakout/BreakoutTables';
import { SessionToken, type TokenReply } from './SessionToken';

interface BroadcastStateEntity {
  /** "started" while the presenter is sending. */
  Status: string;
  AudienceReactionActive: boolean;
}

type TokenInfo = (TokenReply<'BroadcastTokenInfo' | 'ClosedCaptionTokenInfo'> & BreakoutTokens) | null;

const READ_EVERY_MS = 1000;

/** What the platform says of a session's broadcast: in its row when asked, and in its messages. */
export class Broadcast {
  readonly onAir = signal(false);
  readonly stoppedAt = signal<number | null>(null);
  readonly reactionsActive = signal(false);
  /** False until the row has answered, and again when messages may have been missed. */
  readonly isKnown = signal(false);
  private readonly token: SessionToken;
  private tokenInfo: Promise<TokenInfo> | undefined;
  private readonly turns = new Turns();

  constructor(
    private readonly agendaItemId: string,
    private readonly onStopped: () => void,
  ) {
    this.token = new SessionToken(agendaItemId, async () => (await this.broadcastTokenInfo())?.BroadcastTokenInfo);
  }

  /** Asked for once. It also opens the tables of the session's captions and breakout rooms. */
  async broadcastTokenInfo() {
    const { agendaItemId } = this;
    try {
      this.tokenInfo ??= get<TokenInfo>('Component/FetchBroadcastTokenInfo', { agendaItemId });
      const reply = await this.tokenInfo;
      if (!reply?.BroadcastTokenInfo) this.tokenInfo = undefined;
      return reply;
    } catch (error) {
      this.tokenInfo = undefined;
      throw error;
    }
  }

  /** Reads the row until the returned function is called. */
  watch() {
    const stop = repeat('Reading the state of a broadcast', READ_EVERY_MS, () => this.checkBroadcast());
    return () => {
      stop();
      this.turns.outdate();
    };
  }

  forget() {
    this.turns.outdate();
    this.isKnown.value = false;
  }

  onBroadCastStopped() {
    this.turns.outdate(); // a message is newer than an answer under way
    batch(() => {
      this.onAir.value = false;
      this.stoppedAt.value = getServerInstant();
      this.onStopped();
    });
  }

  onAudienceReactionActiveChanged(isActive: boolean) {
    this.turns.outdate();
    this.reactionsActive.value = isActive;
  }

  private async checkBroadcast() {
    const configuration = getUserDetails()?.BroadcastConfiguration;
    if (!configuration) return;
    const { agendaItemId } = this;
    const isInTurn = this.turns.begin();
    const table = new CloudTable<BroadcastStateEntity>({
      ...configuration,
      SasToken: await this.token.of(configuration),
    });
    const row = await table.get({ PartitionKey: agendaItemId, RowKey: agendaItemId });
    if (!isInTurn()) return;
    const isStarted = row?.Status === 'started';
    batch(() => {
      if (this.onAir.value && !isStarted) this.onBroadCastStopped();
      this.onAir.value = isStarted;
      this.reactionsActive.value = row?.AudienceReactionActive === true;
      this.isKnown.value = true;
    });
  }
}
