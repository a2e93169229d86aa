/*
 * Sends one attendee's reactions to a cloud table and reads everybody's back from it. While
 * watched, it reads the rows of the last few seconds once per batch, drops those it has already
 * seen and turns the rest into floats for the views. An event without access to such a table sends
 * nothing and reads an empty list.
 */
import { signal } from '@preact/signals';
import { getUserDetails } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import { guid } from '../../../core/random';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { repeat } from '../../../core/waiting/repeat';
import { CloudTable, type TableAccess } from '../../../data/cloud/CloudTable';
import { where } from '../../../data/cloud/values';
import { BATCH_MS, type Float, floatsOf, type Reaction } from './floats';

declare module '../../../core/records' {
  interface UserDetails {
    AudienceReactionConfiguration?: TableAccess | null;
  }
}

/** What the audience of one session feels. */
export class AudienceReactions {
  /** Those of the last two batches: older ones have faded. */
  readonly floats = signal<readonly Float[]>([]);

  constructor(private readonly agendaItemId: string) {}

  /** Until the returned function is called. */
  watch() {
    // The keys of the previous read. Two reads can overlap, and a row found in both must not rise
    // twice.
    let lastKeys = new Set<string>();
    let lastFloats: Float[] = [];
    let isStopped = false;
    const stop = repeat('Reading reactions', BATCH_MS, async () => {
      const rows = await this.getAudienceReactions();
      // A read may still be under way when watching ends, and its answer must not refill the
      // emptied floats.
      if (isStopped) return;
      const floats = floatsOf(rows.filter(({ RowKey }) => !lastKeys.has(RowKey)).map((row) => row.Reaction));
      this.floats.value = [...lastFloats, ...floats];
      // All rows of this read are kept, the repeated ones too, since the next read may bring any
      // of them again.
      lastKeys = new Set(rows.map(({ RowKey }) => RowKey));
      lastFloats = floats;
    });
    return () => {
      stop();
      isStopped = true;
      this.floats.value = [];
    };
  }

  async sendAudienceReaction({ name }: Reaction) {
    try {
      await openTable()?.insert({ PartitionKey: this.agendaItemId, RowKey: guid(), Reaction: name });
    } catch (error) {
      // A failure ends here in the log, so a tap on a reaction has no error to handle.
      logFailure('Sending a reaction', error);
    }
  }

  private async getAudienceReactions() {
    const since = getServerInstant() - BATCH_MS;
    // Rounded down to a whole second: at 7400 ms the window would start at 1400 and is moved to
    // 1000. It may reach back too far, which lastKeys evens out, but leaves no gap.
    const condition = where`PartitionKey eq ${this.agendaItemId} and Timestamp gt ${new Date(since - (since % 1000))}`;
    return (await openTable()?.all({ condition, columns: ['Reaction'] })) ?? [];
  }
}

function openTable() {
  const access = getUserDetails()?.AudienceReactionConfiguration;
  return access ? new CloudTable<{ Reaction: string }>(access) : undefined;
}
