import { type SpawnOptions, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Readable } from 'node:stream';
import { vi } from 'vitest';

const STARTING_MS = 50_000;

/** A browser with the engine of iPhones, as Debian brings it. Playwright can't drive that one. */
export class WebKit {
  private constructor(private readonly session: string) {}

  static async launch() {
    const port = await findPort();
    const env = {
      ...process.env,
      DISPLAY: await openScreen(),
      DBUS_SESSION_BUS_ADDRESS: 'disabled:', // it would start one that stays
      WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1', // containers can't have it, and it sees the local platform only
    };
    start('WebKitWebDriver', [`--port=${port}`], { env, stdio: 'ignore' });
    const sessions = `http://127.0.0.1:${port}/session`;
    const begin = () => ask<{ sessionId: string }>(sessions, { capabilities: {} });
    const { sessionId } = await vi.waitFor(begin, STARTING_MS);
    return new WebKit(`${sessions}/${sessionId}`);
  }

  /** The window can't be narrower than 450 pixels. */
  async resize(width: number, height: number) {
    await ask(`${this.session}/window/rect`, { width, height });
    await vi.waitUntil(async () => (await this.run(() => innerWidth)) === width, STARTING_MS);
  }

  open(url: string) {
    return ask(`${this.session}/url`, { url });
  }

  /** The function knows nothing but the page and its arguments. */
  run<Args extends unknown[], Answer>(inPage: (...args: Args) => Answer, ...args: Args) {
    return ask<Answer>(`${this.session}/execute/sync`, { script: `return (${inPage})(...arguments)`, args });
  }

  close() {
    return fetch(this.session, { method: 'DELETE' });
  }
}

async function ask<Answer>(address: string, question: object) {
  const reply = await fetch(address, { method: 'POST', body: JSON.stringify(question) });
  const { value } = (await reply.json()) as { value: Answer & { message: string } };
  if (!reply.ok) throw new Error(value.message);
  return value;
}

/** The program ends with the tests, however they end. */
const start = (program: string, args: string[], options: SpawnOptions) =>
  spawn('setpriv', ['--pdeathsig', 'TERM', program, ...args], options);

/** It chooses a number that no other screen has, and tells it. */
async function openScreen() {
  const screen = start('Xvfb', ['-displayfd', '3'], { stdio: ['ignore', 'ignore', 'ignore', 'pipe'] });
  const [number] = await once(screen.stdio[3] as Readable, 'data');
  return `:${String(number).trim()}`;
}

async function findPort() {
  const probe = createServer().listen(0, '127.0.0.1');
  await once(probe, 'listening');
  const { port } = probe.address() as AddressInfo;
  probe.close();
  return port;
}
