import { type ReadonlySignal, signal } from '@preact/signals';
import { textOf } from '../../../core/outsideData';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { repeat } from '../../../core/waiting/repeat';
import { CloudTable } from '../../../data/cloud/CloudTable';
import { where } from '../../../data/cloud/values';
import type { Agenda } from '../../../data/records/agenda';

interface CaptionLine {
  id: string;
  text: string;
  /** When it was written, in milliseconds. */
  at: number;
}

const READ_EVERY_MS = 1000;
const MOST_LINES = 100;
const DROPPED_AT_ONCE = 10;
const WELCOME: CaptionLine = { id: 'defaultText', text: 'Welcome to Closed Captioning.', at: 0 };

/** The lines that the captioner writes while a session runs. */
export class Captions {
  readonly lines = signal<readonly CaptionLine[]>([]);

  constructor(
    private readonly item: ReadonlySignal<Agenda>,
    /** For a programme that doesn't publish it. */
    private readonly askForToken: () => Promise<string | undefined>,
  ) {}

  /** Until the returned function is called. Each read goes on from the newest line, so a late one loses none. */
  watch() {
    let since = getServerInstant() - READ_EVERY_MS;
    this.lines.value = [WELCOME];
    return repeat('Reading captions', READ_EVERY_MS, async () => {
      const batch = await this.getClosedCaptionItems(since);
      since = batch.at(-1)?.at ?? since;
      this.lines.value = withBatch(this.lines.value, batch);
    });
  }

  private async getClosedCaptionItems(since: number): Promise<CaptionLine[]> {
    const { Id, ClosedCaptionConfiguration } = this.item.value;
    if (!ClosedCaptionConfiguration) return [];
    const SasToken = ClosedCaptionConfiguration.SasToken || (await this.askForToken());
    if (!SasToken) throw new Error('The platform gives no token for these captions');
    const condition = where`PartitionKey eq ${Id} and Timestamp gt ${new Date(since - (since % 1000))}`;
    const { rows } = await new CloudTable({ ...ClosedCaptionConfiguration, SasToken }).page({ condition });
    const lines = rows.map((row) => ({ id: row.RowKey, text: textOf(row.Text), at: Date.parse(row.Timestamp ?? '') }));
    return lines.filter(({ at }) => at > 0).sort((a, b) => a.at - b.at);
  }
}

/** A line that was written again takes the place of its earlier form, at the end. */
export function withBatch(lines: readonly CaptionLine[], batch: readonly CaptionLine[]) {
  const isNew = (line: CaptionLine) => !lines.some(({ id, at }) => id === line.id && at === line.at);
  if (!batch.some(isNew)) return lines;
  const merged = [...lines.filter((line) => !batch.some(({ id }) => id === line.id)), ...batch];
  return merged.length > MOST_LINES ? merged.slice(DROPPED_AT_ONCE).slice(-MOST_LINES) : merged;
}
