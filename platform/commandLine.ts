/*
 * Turns the command line and the environment into a running platform, and prints how to reach it.
 * Numbers are checked before anything starts, and every wrong call ends in one place, with a
 * message and the exit code `WRONGLY_CALLED`. That code tells a parent process that starting again
 * after a change won't help.
 */
import { parseArgs } from 'node:util';
import { WRONGLY_CALLED } from './dev/conversation';
import type { EventContent } from './EventContent';
import { type Platform, type PlatformOptions, startPlatform } from './startPlatform';

const DEFAULT_PORT = 8080;

/** Starts the platform that the command line asks for, or ends the program. */
export async function startAsAsked(options: PlatformOptions = {}) {
  const asked = readArguments();
  const port = wholeNumber('PORT', process.env.PORT) ?? DEFAULT_PORT;
  const attendees = wholeNumber('--attendees', asked.attendees);
  const sessions = wholeNumber('--sessions', asked.sessions);
  const documents = wholeNumber('--documents', asked.documents);
  const exhibitors = wholeNumber('--exhibitors', asked.exhibitors);
  try {
    // The `await` matters: without it a rejected start would leave this function past the catch,
    // and a taken port would never get its message.
    return await startPlatform({ ...options, port, attendees, sessions, documents, exhibitors });
  } catch (failure) {
    if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw failure;
    stop(`Port ${port} is taken by another program. Choose another one, as in: PORT=${port + 1} npm start`);
  }
}

export function greet({ link, origin, event }: Platform) {
  console.log(`
Open ${link}

Sign in as
${accountLines(event)}
or with a link: ${link}?attendeeAppToken=${event.accounts[0]?.token}

Event code: ${event.appCode}
Change the event: ${origin}/organiser
`);
}

function readArguments() {
  try {
    const text = { type: 'string' } as const;
    // `parseArgs` is strict by default, so an unknown option or a missing value throws, and its
    // message is what the user reads.
    return parseArgs({ options: { attendees: text, sessions: text, documents: text, exhibitors: text } }).values;
  } catch (failure) {
    stop((failure as Error).message);
  }
}

function accountLines({ accounts }: EventContent) {
  const width = Math.max(...accounts.map((account) => account.email.length));
  return accounts.map(({ email, password }) => `  ${email.padEnd(width)}  password: ${password}`).join('\n');
}

function wholeNumber(name: string, text: string | undefined) {
  // An empty text counts as not given, so `PORT=` leads to 8080, while "0" is kept as the number
  // 0. "-5" and "12a" end the program.
  if (!text) return undefined;
  if (!/^\d+$/.test(text)) stop(`${name} must be a whole number.`);
  return Number(text);
}

function stop(message: string): never {
  console.error(message);
  process.exit(WRONGLY_CALLED);
}
