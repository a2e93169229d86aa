import { membersOf } from '../../src/core/outsideData';
import { where } from '../../src/data/cloud/values';
import { secretFor } from '../secrets';
import { Refusal } from '../webServer';
import { ADD_AND_DELETE, ADD_AND_UPDATE, READ, READ_AND_WRITE, tableToken } from './sharedAccess';

/** What is asked of a table. The keys are missing where it is about more than one row. */
interface TableRequest {
  method: string;
  partition: unknown;
  row: unknown;
}

/** Answers the cloud's token for this request, or refuses. */
type Rule = (request: TableRequest, table: string, contactId: string) => string;

/**
 * Access that the cloud's own signatures can't give. The platform signs it itself, and puts a token of the cloud's in its
 * place when it is used.
 */
const RULES: Record<string, Rule> = {
  /** Two attendees exchange something: each gets a row in the other's partition, which they may write and take back. */
  pair({ method, partition = '', row }, table, contactId) {
    if (!partition || partition === contactId) return tableToken(table, READ_AND_WRITE, contactId);
    if (row !== contactId || !['POST', 'DELETE'].includes(method)) refuse();
    return tableToken(table, ADD_AND_DELETE);
  },
  ownRows,
  /** The same, where nobody may see whose the other rows are: `underAlias` hides it. */
  hiddenRows: ownRows,
};

/** Everybody reads the whole table, as where people wait in one queue, and writes only rows that are called like them. */
function ownRows({ method, row }: TableRequest, table: string, contactId: string) {
  if (method === 'GET') return tableToken(table, READ);
  if (row !== contactId) refuse();
  return tableToken(table, ADD_AND_UPDATE);
}

export const pairToken = (table: string, contactId: string) => signed('pair', table, contactId);
export const ownRowsToken = (table: string, contactId: string) => signed('ownRows', table, contactId);
export const hiddenRowsToken = (table: string, contactId: string) => signed('hiddenRows', table, contactId);

const signed = (rule: string, table: string, contactId: string) =>
  new URLSearchParams({ rule, table, contactId, sig: signatureOf(rule, table, contactId) }).toString();

const signatureOf = (...access: string[]) => secretFor(`rows: ${access.join()}`);

/** Answers the path to pass on to the emulator in place of this one, or refuses. */
export function allowedPath(method: string, path: string, body: string): string {
  const [resource = ''] = path.split('?');
  const parameters = plainParameters(path);
  const { table, ...keys } = targetOf(decodeURIComponent(resource), method === 'GET' ? '' : body);
  const request = { method, ...keys };
  if (parameters.has('rule')) putCloudToken(parameters, request);
  // The emulator lets whoever may delete a row delete the whole table, too.
  if (table !== parameters.get('tn')) refuse();
  if (parameters.has('spk')) keepToRange(parameters, request);
  return `${resource}?${parameters}`;
}

function putCloudToken(parameters: URLSearchParams, request: TableRequest) {
  const names = ['rule', 'table', 'contactId'];
  const [name = '', table = '', contactId = ''] = names.map((name) => parameters.get(name) ?? '');
  const rule = RULES[name];
  if (!rule || parameters.get('sig') !== signatureOf(name, table, contactId)) refuse();
  for (const name of names) parameters.delete(name);
  for (const [name, value] of new URLSearchParams(rule(request, table, contactId))) parameters.set(name, value);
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
  const { PartitionKey, RowKey } = membersOf(body && JSON.parse(body));
  const [partition = PartitionKey, row = RowKey] = inPath;
  if ((PartitionKey ?? partition) !== partition || (RowKey ?? row) !== row) refuse();
  return { table, partition, row };
}

const ROW = /^PartitionKey='((?:[^']|'')*)', ?RowKey='((?:[^']|'')*)'$/s;
const QUOTED = /(?<=^|[ (]|[ (](?:datetime|guid))'(?:[^']|'')*'(?=$|[ )])/g;

function refuse(): never {
  throw new Refusal(403, 'The token does not open this.');
}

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
