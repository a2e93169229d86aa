/*
 * Stores caption rows, both those a timer takes from a fixed text and those handed straight to
 * write(). On each tick the clock alone picks the line, and every session that is running, on air
 * and visited gets the same one.
 */
import { randomUUID } from 'node:crypto';
import { SPOKEN } from '../../event/programme/spoken';
import type { RunningEvent } from '../../RunningEvent';
import { STAGE_SECONDS } from '../streams/clips';
import type { Studio } from './Studio';

export const CAPTION_TABLE = 'captions';

const LINE_MS = (STAGE_SECONDS * 1000) / SPOKEN.english.length;

/** Writes down what is said on stage, in the running sessions that somebody has open. */
export class Captioner {
  constructor(
    private readonly event: RunningEvent,
    private readonly studio: Studio,
  ) {}

  async write(sessionId: string, Text: string) {
    const row = { PartitionKey: sessionId, RowKey: randomUUID(), Text, Type: 'final' };
    if (Text) await this.event.storage.putRow({ prefix: CAPTION_TABLE, row });
  }

  start() {
    const timer = setInterval(() => this.writeSpoken().catch((error) => console.error('No captions:', error)), LINE_MS);
    return () => clearInterval(timer);
  }

  private async writeSpoken() {
    const now = Date.now();
    const line = SPOKEN.english[Math.floor(now / LINE_MS) % SPOKEN.english.length] ?? '';
    const heard = this.studio.sessions.filter(
      (session) =>
        session.EventTimeZoneStartDate <= now &&
        now < session.EventTimeZoneEndDate &&
        this.studio.stateOf(session).onAir &&
        this.studio.isVisited(session),
    );
    await Promise.all(heard.map(({ Id }) => this.write(Id, line)));
  }
}
