import { parseArgs } from 'node:util';
import type { EventContent } from './EventContent';
import { startPlatform } from './startPlatform';

const DEFAULT_PORT = 8080;

const { values: options } = parseArgs({
  options: { attendees: { type: 'string' }, sessions: { type: 'string' }, dev: { type: 'boolean' } },
});
const port = wholeNumber('PORT', process.env.PORT) ?? DEFAULT_PORT;

try {
  const { link, origin, event } = await startPlatform({
    port,
    app: options.dev ? 'dev' : 'built',
    attendees: wholeNumber('--attendees', options.attendees),
    sessions: wholeNumber('--sessions', options.sessions),
  });
  console.log(`
Open ${link}

Sign in as
${accountLines(event)}
or with a link: ${link}?attendeeAppToken=${event.accounts[0]?.token}

Event code: ${event.appCode}
Change the event: ${origin}/organiser
`);
} catch (failure) {
  if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw failure;
  stop(`Port ${port} is taken by another program. Choose another one, as in: PORT=${port + 1} npm start`);
}

function accountLines({ accounts }: EventContent) {
  const width = Math.max(...accounts.map((account) => account.email.length));
  return accounts.map(({ email, password }) => `  ${email.padEnd(width)}  password: ${password}`).join('\n');
}

function wholeNumber(name: string, text: string | undefined) {
  if (!text) return undefined;
  if (!/^\d+$/.test(text)) stop(`${name} must be a whole number.`);
  return Number(text);
}

function stop(message: string): never {
  console.error(message);
  process.exit(1);
}
