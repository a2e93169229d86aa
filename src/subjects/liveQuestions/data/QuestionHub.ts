import { getMyContactId } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import { LiveConnection } from '../../../core/hub/LiveConnection';
import { withFields } from '../../../core/hub/messages';
import { logFailure } from '../../../core/log';
import { endsInTime } from '../../../core/waiting/patience';
import { isAnswer } from '../../../data/cloud/untilAnswered';
import { getContactDetails } from '../contactDetails';
import type { Topic } from './QuestionTables';
import { questionRelays, type Relay, toTyped } from './relays';

interface Listener {
  onRelay(relay: Relay): void;
  /** From now on nothing is missed. */
  onConnected(): void;
}

/** One screen's own connection to the others who follow the same questions. */
export class QuestionHub {
  private readonly connection;
  /** Null while it isn't known: it may have changed while the connection was away. */
  private moderationMode: boolean | null = null;
  /** By row key. What nobody has heard of them yet would bring them back, with a name that was taken off. */
  private readonly deleted = new Set<string>();

  constructor(
    private readonly topic: Topic,
    { onRelay, onConnected }: Listener,
  ) {
    this.connection = new LiveConnection({
      hub: 'liveQuestionHub',
      events: { ...questionRelays, relayChangeModeration: withFields({ Moderate: 'flag' }) },
      query: { sessionId: topic.id },
    });
    this.connection.follow({
      on: {
        ...Object.fromEntries(Object.keys(questionRelays).map((event) => [event, onRelay])),
        relayChangeModeration: ({ Moderate }) => {
          this.moderationMode = Moderate;
        },
      },
      catchUp: () => {
        this.moderationMode = null;
        this.isModerated().catch((error) => logFailure('Asking whether questions are moderated', error));
        onConnected();
      },
    });
  }

  /** A question that was kept can be sent as soon as the screen opens, which is still connecting then. */
  async connectsInTime() {
    if (!this.connection.isConnected) await endsInTime(this.connection.open());
    return this.connection.isConnected;
  }

  open() {
    return this.connection.open();
  }

  close() {
    this.connection.close();
  }

  /** Throws rather than guess: a question that the host should have seen first would be public. */
  async isModerated() {
    if (this.moderationMode !== null) return this.moderationMode;
    const answer = await this.connection.call('fetchModerationStatus', {
      SessionId: this.topic.id,
      EventId: getEventId(),
    });
    this.moderationMode ??= answer !== false;
    return this.moderationMode;
  }

  /** What is stored holds. The others hear of it as soon as there is a connection, and ends when they have. */
  tellWording(method: 'postLiveQuestion' | 'updateLiveQuestion', row: { RowKey: string; Question?: string }) {
    this.deleted.delete(row.RowKey);
    const asked = { SessionId: this.topic.id, ContactDetails: getContactDetails(), Question: row.Question };
    const fields = { ...this.payload(row), ...asked };
    return new Promise<void>((resolve) => {
      const stop = this.connection.follow({
        catchUp: async () => {
          if (!this.deleted.has(row.RowKey)) await this.callUnlessRefused(method, fields);
          stop();
          resolve();
        },
      });
    });
  }

  /** What is stored holds, whether or not the others hear of it now. */
  tellChange(method: 'deleteLiveQuestion' | 'postLiveQuestionRating', row: { PartitionKey: string; RowKey: string }) {
    if (method === 'deleteLiveQuestion') this.deleted.add(row.RowKey);
    return this.connection
      .call(method, { ...this.payload(row), SessionId: row.PartitionKey })
      .catch((error) => logFailure(`hub - ${method}`, error));
  }

  /** Throws when another try may do better. A hub that refuses will do so again, and a screen that was left waits for it. */
  private async callUnlessRefused(method: string, fields: object) {
    try {
      await this.connection.call(method, fields);
    } catch (failure) {
      if (!isAnswer(failure) || !this.connection.isConnected) throw failure;
      logFailure(`hub - ${method}`, failure);
    }
  }

  private payload(row: object) {
    return { SessionPin: this.topic.pin, ContactId: getMyContactId(), Entity: toTyped(row) };
  }
}
