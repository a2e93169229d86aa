/*
 * Answers with one of the event's PDF documents; an unknown name, or content without documents,
 * gives 404.
 */
import type { EventContent } from '../EventContent';
import { Refusal } from '../webServer';

export function answerDocument(content: EventContent, name: string) {
  const document = content.document?.(name);
  if (!document) throw new Refusal(404, 'No such document.');
  return new Response(new Uint8Array(document), { headers: { 'content-type': 'application/pdf' } });
}
