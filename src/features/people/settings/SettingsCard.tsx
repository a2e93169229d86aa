import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { Icon } from '../../../ui/Icon';
import { layers } from '../../../ui/layers/layers';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { Appearance } from './form/Appearance';
import { MySettings } from './form/MySettings';
import { SharedDetails } from './form/SharedDetails';
import { SettingsModel } from './SettingsModel';
import { isWaiting } from './savedSettings';
import './form/settings.css';

/** "What do they see of me?" */
export function SettingsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new SettingsModel(card));
  const title = plainText(card.component.Heading);
  const form = <SettingsForm model={model} />;
  const isForced = model.isForced.value && card.shown.value;
  return (
    <Page title={title} mayLeave={() => model.mayLeave()} holdsCard={model.hasUnsaved.value}>
      {isForced ? <Forced title={title}>{form}</Forced> : form}
    </Page>
  );
}

function SettingsForm({ model }: { model: SettingsModel }) {
  const attendee = getUserDetails();
  const choices = model.choices.value;
  const isSaving = model.isSaving.value;
  if (!attendee || !choices) return null;
  return (
    <div class="settings">
      <div class="settings__sections page__middle noticeFloor">
        <Appearance model={model} attendee={attendee} choices={choices} />
        <SharedDetails model={model} attendee={attendee} choices={choices} />
        <MySettings model={model} attendee={attendee} choices={choices} />
      </div>
      <footer>
        {isWaiting.value && (
          <p class="settings__note" role="status">
            {getMessage('SettingsWaitOnDevice', 'Saved on this device. It will be sent when you are online.')}
          </p>
        )}
        <button
          id="updateAttendeeAppConsentButton"
          type="button"
          class="nicButtonMajor"
          aria-busy={isSaving}
          onClick={() => model.onUpdate()}
        >
          {isSaving && <Icon css="fas fa-circle-notch fa-spin" />}
          {getMessage('Update', 'Update')}
        </button>
      </footer>
    </div>
  );
}

/** Neither Back nor Escape closes it, and nothing beside it takes a tap. */
function Forced({ title, children }: { title: string; children: ComponentChildren }) {
  const dialog = useRef<HTMLDialogElement>(null);
  useLayoutEffect(() => {
    dialog.current?.showModal();
    return layers.popups.takeBack({ back: () => false });
  }, []);
  return (
    <dialog
      ref={dialog}
      class="forcedSettings"
      aria-label={title}
      closedby="none"
      onCancel={(event) => event.preventDefault()}
      // Browsers without `closedby` let a second Escape through.
      onClose={({ currentTarget }) => currentTarget.isConnected && currentTarget.showModal()}
    >
      <header class="toolbar">
        <h1 class="navigationBar__title" tabIndex={-1} autofocus>
          {title}
        </h1>
      </header>
      <div class="page__content">{children}</div>
    </dialog>
  );
}
