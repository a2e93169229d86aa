import type { PhoneCommand } from '../../src/shell/simulated/PhoneCommand';
import type { RunningEvent } from '../RunningEvent';

/** Pushes what the organiser's form asks for, or an attendee's app through the notifications queue. */
export function push({ phones, content }: RunningEvent, request: Record<string, unknown>) {
  const text = (name: string) => String(request[name] ?? '');
  phones.push(text('tag'), {
    title: content.configuration.MobileAppPreferences.ApplicationName,
    message: text('message'),
    componentId: text('componentId'),
    itemId: text('itemId'),
  });
}

/** The organiser's form for one phone: a button that names the command, or a code for its scanner. */
export function tellPhone({ phones }: RunningEvent, form: URLSearchParams) {
  const command: PhoneCommand = JSON.parse(form.get('command') ?? '');
  phones.tell(
    form.get('phone') ?? '',
    command.type === 'scan' ? { ...command, code: form.get('code') ?? '' } : command,
  );
}
