import type { IncomingHttpHeaders } from 'node:http';
import { Refusal } from '../webServer';
import { plainParameters } from './rowAccess';

/**
 * A token that uploads a file in parts could also replace the files of others: the cloud knows no narrower one. So what
 * attendees write has to be new. Answers the headers that say so to the cloud, or refuses.
 */
export function asNewFile(method: string, path: string, headers: IncomingHttpHeaders): IncomingHttpHeaders {
  if (['GET', 'HEAD', 'OPTIONS'].includes(method)) return {};
  const step = plainParameters(path).get('comp') ?? 'whole file';
  const isUpload = ['block', 'blocklist', 'whole file'].includes(step) && !headers['x-ms-copy-source'];
  if (method !== 'PUT' || !isUpload) throw new Refusal(403, 'The token is for uploads.');
  return { 'if-none-match': '*' };
}
