import { fork } from 'node:child_process';
import { once } from 'node:events';
import { type Kept, type Start, WRONGLY_CALLED } from './conversation';

/** Sources that are being edited can hang, too. */
const PATIENCE_MS = 60_000;

/** A platform made from the sources as they are now. Only a new process forgets the modules that were loaded. */
export class PlatformProcess {
  private readonly child = fork(new URL('serve.ts', import.meta.url), process.argv.slice(2), {
    serialization: 'advanced',
  });
  private readonly ended = once(this.child, 'close');

  constructor() {
    const kill = () => this.kill();
    process.on('exit', kill);
    this.child.on('exit', (code) => {
      process.off('exit', kill);
      if (code === WRONGLY_CALLED) process.exit(code);
    });
  }

  async load() {
    return (await this.answer()) === 'loaded';
  }

  async start(start: Start) {
    return (await this.ask(start)) === 'started';
  }

  /** Answers what it has kept, or null when it is past telling. */
  async stop() {
    const kept = (await this.ask('stop')) as Kept | null;
    this.kill();
    await this.ended;
    return kept;
  }

  private ask(message: Start | 'stop') {
    this.child.send(message, () => {}); // one that has ended gives no answer, which says it all
    return this.answer();
  }

  private async answer(): Promise<unknown> {
    const limit = setTimeout(() => this.kill(), PATIENCE_MS);
    const [message] = await Promise.race([once(this.child, 'message'), this.ended.then(() => [null])]);
    clearTimeout(limit);
    return message;
  }

  private kill() {
    this.child.kill('SIGKILL');
  }
}
