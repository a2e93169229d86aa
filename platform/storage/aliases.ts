import { text } from 'node:stream/consumers';
import { idOf } from '../event/ids';
import { secretFor } from '../secrets';
import type { PassedOn } from './forward';
import { plainParameters } from './rowAccess';

/**
 * Every device counts the answers to a poll for itself, but whose they are is nobody's business. The storage keeps such
 * rows under aliases, which are as long as contact ids, and each attendee finds their own id in place of their alias.
 * `path` is the one that was asked for, with the platform's own token.
 */
export function underAlias(path: string, request: PassedOn): PassedOn {
  const token = plainParameters(path);
  const contactId = token.get('contactId');
  if (token.get('rule') !== 'hiddenRows' || !contactId) return request;
  const alias = idOf(secretFor(`alias of ${contactId}`));
  const hide = (part: string) => part.replaceAll(contactId, alias);
  return {
    ...request,
    path: hide(request.path),
    body: Buffer.from(hide(String(request.body))),
    async *changed(answer) {
      yield (await text(answer)).replaceAll(alias, contactId);
    },
  };
}
