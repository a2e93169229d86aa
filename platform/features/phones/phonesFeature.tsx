import type { PhoneCommand, SentPush } from '../../../src/shell/simulated/PhoneCommand';
import type { EventContent } from '../../EventContent';
import type { Feature } from '../../Feature';
import { signIn } from '../signIn/signedInAttendee';
import { answerNativeApp } from './nativeApi';
import { accountOfToken, answerPhones } from './organisationAccounts';
import { Phones } from './Phones';
import { PhonesSection } from './PhonesSection';
import { PushSection } from './PushSection';

/** The installed app: its phones, their pushes, and the sign-in through an organisation. */
export const phonesFeature: Feature<Phones> = (event) => {
  const { registrations } = event.memory.keep('phones', { registrations: new Map<string, string[]>() });
  const phones = new Phones(registrations);
  const push = (asked: Record<string, unknown>) => phones.push(String(asked.tag ?? ''), pushOf(event.content, asked));
  return {
    state: phones,
    openRest: {
      'POST Login/ValidateAdToken': ({ parameters, replyHeaders }) =>
        signIn(event, accountOfToken(event, parameters.get('token')), replyHeaders, 'Invalid token'),
    },
    areas: {
      native: (request, path) => answerNativeApp(event, registrations, request, path),
      phones: (request, path) => answerPhones(event, request, path),
    },
    attendeeStorage: event.tokens.queue('Notifications', 'notifications'),
    queues: { notifications: push },
    section: () => (
      <>
        <PhonesSection eventSlug={event.content.eventSlug} phones={phones} />
        <PushSection event={event} registrations={registrations} />
      </>
    ),
    forms: {
      pushToPhones: (form) => push(Object.fromEntries(form)),
      tellPhone: (form) => phones.tell(form.get('phone') ?? '', commandOf(form)),
    },
    start(server) {
      phones.listen(server);
      return () => phones.close();
    },
  };
};

/** What the organiser's form asks for, or an attendee's app through the queue. */
function pushOf({ configuration }: EventContent, asked: Record<string, unknown>): SentPush {
  const text = (name: string) => String(asked[name] ?? '');
  return {
    title: configuration.MobileAppPreferences.ApplicationName,
    message: text('message'),
    componentId: text('componentId'),
    itemId: text('itemId'),
  };
}

/** The organiser's form for one phone: a button that names the command, or a code for its scanner. */
function commandOf(form: URLSearchParams): PhoneCommand {
  const command: PhoneCommand = JSON.parse(form.get('command') ?? '');
  return command.type === 'scan' ? { ...command, code: form.get('code') ?? '' } : command;
}
