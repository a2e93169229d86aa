/*
 * Shows a form for each connected phone, with buttons for what can happen to it. A button carries
 * its whole command as JSON, and the form posts this with the phone's id to tellPhone. Phones that
 * have not yet told their state are missing from the list, because Phones.connected leaves them
 * out.
 */
import type { PhoneCommand, PhoneState } from '../../../src/shell/simulated/PhoneCommand';
import type { Phones } from './Phones';

/** Phones to try the installed app on, and what can happen to them. */
export function PhonesSection({ eventSlug, phones }: { eventSlug: string; phones: Phones }) {
  return (
    <section id="phones">
      <h2>Phones</h2>
      <p>
        Try the phone app: open <PhoneLink slug={eventSlug} platform="Android" /> or{' '}
        <PhoneLink slug={eventSlug} platform="iOS" />, then load this page again.
      </p>
      {phones.connected.map((phone) => (
        <PhoneForm key={phone.id} {...phone} />
      ))}
    </section>
  );
}

function PhoneLink({ slug, platform }: { slug: string; platform: PhoneState['platform'] }) {
  // The type takes the platform from PhoneState, so a link can't name one that the phones don't
  // know.
  return (
    <a href={`/${slug}?phone=${platform}`} target="_blank" rel="noopener">
      {platform}
    </a>
  );
}

/**
 * The buttons follow the state the phone last told: in the background it can be resumed or closed,
 * in front only sent home. A browser submits only the pressed button's value, so one form can hold
 * many commands. The scan command starts with an empty code, which commandOf fills from the text
 * field.
 */
function PhoneForm({ id, platform, isInBackground, isOnline, isScanning, beacons }: PhoneState & { id: string }) {
  return (
    <form class="row" method="post" action="/organiser/tellPhone">
      <input type="hidden" name="phone" value={id} />
      <span>
        {platform} {id.slice(0, 4)}
      </span>
      {isInBackground ? (
        <>
          <Press command={{ type: 'resume' }}>Open the app</Press>
          <Press command={{ type: 'close' }}>Close the app</Press>
        </>
      ) : (
        <Press command={{ type: 'pause' }}>Home</Press>
      )}
      {platform === 'Android' && <Press command={{ type: 'back' }}>Back</Press>}
      <Press command={{ type: isOnline ? 'offline' : 'online' }}>
        {isOnline ? 'Take its network' : 'Give it network'}
      </Press>
      {beacons.map((identifier) => (
        <Press key={identifier} command={{ type: 'beacon', identifier }}>
          Near beacon {identifier}
        </Press>
      ))}
      {isScanning && (
        <>
          <label>
            Code
            <input name="code" list="doorCodes" />
          </label>
          <Press command={{ type: 'scan', code: '' }}>Hold before its camera</Press>
        </>
      )}
    </form>
  );
}

/**
 * Children can be a list because text next to an expression, as in the beacon button, arrives as
 * separate parts.
 */
function Press({ command, children }: { command: PhoneCommand; children: string | (string | number)[] }) {
  return (
    <button type="submit" name="command" value={JSON.stringify(command)}>
      {children}
    </button>
  );
}
