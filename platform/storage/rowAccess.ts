import type { IncomingMessage } from 'node:http';
import { membersOf } from '../../src/core/outsideData';
import { where } from '../../src/data/cloud/values';
import { secretFor } from '../secrets';
import { type Holder, RULES, type RuleName, refuse, type TableRequest } from './rowRules';
import { ADD } from './sharedAccess';

/** The platform signs it itself, and puts a token of the cloud's in its place when it is used. */
export function ruledToken(rule: RuleName, { table, contactId, within }: Holder) {
  return new URLSearchParams({
    rule,
    table,
    contactId,
    within,
    sig: signatureOf(rule, table, contactId, within),
  }).toString();
}

const signatureOf = (...access: string[]) => secretFor(`rows: ${JSON.stringify(access)}`);

type Asked = Pick<IncomingMessage, 'method' | 'headers'>;

/** Answers the path to pass on to the emulator in place of this one, or refuses. */
export async function allowedPath({ method = '', headers }: Asked, path: string, body: string): Promise<string> {
  const [resource = ''] = path.split('?');
  const parameters = plainParameters(path);
  const { table, ...target } = targetOf(decodeURIComponent(resource), method === 'GET' ? '' : body);
  const request = { method, ...target };
  if (parameters.has('rule')) await putCloudToken(parameters, request);
  // The emulator lets whoever may delete a row delete the whole table, too.
  if (table !== parameters.get('tn')) refuse();
  // And whoever may change a row make it, too: a change that names no version is for a row that may be missing.
  const mayMake = ['PUT', 'MERGE', 'PATCH'].includes(method) && !headers['if-match'];
  if (mayMake && !parameters.get('sp')?.includes(ADD)) refuse();
  if (parameters.has('spk')) keepToRange(parameters, request);
  return `${resource}?${parameters}`;
}

async function putCloudToken(parameters: URLSearchParams, request: TableRequest) {
  const names = ['rule', 'table', 'contactId', 'within'];
  const [rule = '', table = '', contactId = '', within = ''] = names.map((name) => parameters.get(name) ?? '');
  if (parameters.get('sig') !== signatureOf(rule, table, contactId, within)) refuse();
  for (const name of names) parameters.delete(name);
  const token = await RULES[rule as RuleName](request, { table, contactId, within });
  for (const [name, value] of new URLSearchParams(token)) parameters.set(name, value);
}

/**
 * The cloud's tables keep a token to the partition, or the row, that it was signed for. The emulator checks that
 * signature, and then opens the whole table.
 */
function keepToRange(parameters: URLSearchParams, { method, partition, row }: TableRequest) {
  const [ownPartition, ownRow] = [parameters.get('spk') ?? '', parameters.get('srk')];
  if (method !== 'GET' || partition !== undefined) {
    if (partition !== ownPartition || (ownRow && row !== ownRow)) refuse();
    return;
  }
  const asked = parameters.get('$filter');
  if (asked && !isSelfContained(asked)) refuse();
  const conditions = [
    where`PartitionKey eq ${ownPartition}`,
    ownRow && where`RowKey eq ${ownRow}`,
    asked && `(${asked})`,
  ];
  parameters.set('$filter', conditions.filter(Boolean).join(' and '));
}

/** A row's keys stand in the path, in the body of a new row, or in both. */
function targetOf(resource: string, body: string) {
  const [, table, keys] = /^\/\w+\/([A-Za-z\d]+)(?:\((.*)\))?$/s.exec(resource) ?? refuse();
  const inPath = keys ? (ROW.exec(keys) ?? refuse()).slice(1).map((key) => key.replaceAll("''", "'")) : [];
  const columns = membersOf(body && JSON.parse(body));
  const { PartitionKey, RowKey } = columns;
  const [partition = PartitionKey, row = RowKey] = inPath;
  if ((PartitionKey ?? partition) !== partition || (RowKey ?? row) !== row) refuse();
  return { table, partition, row, columns };
}

const ROW = /^PartitionKey='((?:[^']|'')*)', ?RowKey='((?:[^']|'')*)'$/s;
const QUOTED = /(?<=^|[ (]|[ (](?:datetime|guid))'(?:[^']|'')*'(?=$|[ )])/g;

/** All that stands behind the first "?" of a path. The emulator would also read "spk[]" as "spk". */
export function plainParameters(path: string) {
  const parameters = new URLSearchParams(path.replace(/^[^?]*\??/, ''));
  const names = [...parameters.keys()];
  if (new Set(names).size < names.length || names.some((name) => !/^\$?[\w-]+$/.test(name))) refuse();
  return parameters;
}

/** It can't close the bracket that it is put in. */
function isSelfContained(filter: string) {
  let depth = 0;
  for (const sign of filter.replace(QUOTED, '')) {
    if (sign === '(') depth += 1;
    if (sign === ')') depth -= 1;
    if (depth < 0 || sign === "'" || sign === '"') return false;
  }
  return depth === 0;
}
