import { createHmac } from 'node:crypto';

/** Signed addresses of the storage emulator. Its one account and key are the same on every machine. */
export const STORAGE_ACCOUNT = 'devstoreaccount1';
const ACCOUNT_KEY = Buffer.from(
  'Eby8vdM02xNOcqFlqUwJPLlmEtlCDXJ1OUzFT50uSRZ6IFsuFq2UVErCz4I6tq/K1SZFPTOtr/KBHBeksoGMGw==',
  'base64',
);

/** Fixes the order of the signed lines. */
const VERSION = '2018-11-09';

/** The same for a whole year, so that starting again alone changes no published data. */
const EXPIRY = `${new Date().getUTCFullYear() + 2}-01-01T00:00:00Z`;

/** Letters for read, add, update and delete. */
export const READ = 'r';
export const ADD = 'a';
export const UPDATE = 'u';
export const ADD_AND_DELETE = 'ad';
export const ADD_AND_UPDATE = 'au';
export const READ_AND_WRITE = 'raud';

/** With a `partition` the token opens that one only, and with a `row` only that row of it. */
export function tableToken(table: string, permissions: string, partition = '', row = '') {
  const signed = serviceLines(permissions, `/table/${STORAGE_ACCOUNT}/${table.toLowerCase()}`);
  const range = partition ? { spk: partition, epk: partition } : undefined;
  const rows = row ? { srk: row, erk: row } : undefined;
  return token({ tn: table, sp: permissions, ...range, ...rows }, [...signed, partition, row, partition, row]);
}

/** For putting messages on the queue, not for reading them. */
export function queueToken(queue: string) {
  return token({ sp: 'a' }, serviceLines('a', `/queue/${STORAGE_ACCOUNT}/${queue}`));
}

/** For reading and uploading. */
export function containerToken(container: string) {
  const signed = serviceLines('rcw', `/blob/${STORAGE_ACCOUNT}/${container}`);
  return token({ sr: 'c', sp: 'rcw' }, [...signed, 'c', '', '', '', '', '', '']);
}

/** For the platform itself: everything in every service. */
export function accountToken() {
  const access = { sp: 'rwdlacup', ss: 'bqt', srt: 'sco' };
  return token(access, [STORAGE_ACCOUNT, access.sp, access.ss, access.srt, '', EXPIRY, '', '', VERSION, '']);
}

const serviceLines = (permissions: string, resource: string) => [
  permissions,
  '',
  EXPIRY,
  resource,
  '',
  '',
  '',
  VERSION,
];

function token(parameters: Record<string, string>, signedLines: string[]) {
  const sig = createHmac('sha256', ACCOUNT_KEY).update(signedLines.join('\n')).digest('base64');
  return new URLSearchParams({ sv: VERSION, se: EXPIRY, ...parameters, sig }).toString();
}
