import { computed, type Signal, signal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import type { Person } from '../../data/records/people';
import { Icon } from '../../ui/Icon';
import type { Sheet } from '../../ui/layers/Sheet';
import { blockTaps } from '../../ui/screen';
import { getToast } from '../notices/ToastHelper';
import { PersonRow } from '../people/Person';
import './PersonNotice.css';

/**
 * Somebody wants something of the attendee: they call, ask for a connection, wait in a room. The attendee can go on
 * with the screen behind, and answer when they like.
 */
export interface PersonNotice {
  /** The same notice never stands twice: shown again, it says the new things where it stands. */
  id: string;
  title: string;
  headerIconClass: string;
  /** Stands above the person. */
  text?: ComponentChildren;
  person: Person;
  /** Of the person's picture. */
  size?: 45 | 70;
  /** Stands between the person and the answers, such as what they write. */
  children?: ComponentChildren;
  answers?: readonly Answer[];
  /** It wants one of its answers. */
  hideCloseButton?: boolean;
  /** For a ringing call, which lies above other notices. */
  urgent?: boolean;
}

interface Answer {
  text: ComponentChildren;
  look: keyof typeof LOOKS;
  /** The notice leaves when this is done. If it answers false, the notice stays and can be answered again. */
  onTap: () => unknown;
}

const LOOKS = {
  major: 'nicButtonMajor',
  minor: 'nicButtonMinor',
  pickUp: 'personNotice__pickUp',
  hangUp: 'personNotice__hangUp',
};

let shown: readonly { notice: Signal<PersonNotice>; toast: Sheet }[] = [];

/** One that is sliding out has been answered: the same may come anew. */
const standing = () => shown.filter(({ toast }) => toast.state.peek() === 'shown');
const find = (id: string) => standing().find(({ notice }) => notice.peek().id === id);

export const isNoticeShown = (id: string) => find(id) !== undefined;

export function showPersonNotice(latest: PersonNotice) {
  const { id, headerIconClass, hideCloseButton, urgent } = latest;
  const known = find(id);
  if (known && known.notice.peek().hideCloseButton === hideCloseButton && known.notice.peek().urgent === urgent) {
    known.notice.value = latest;
    return;
  }
  known?.toast.destroy();
  const notice = signal(latest);
  const toast = getToast({
    ...{ id, headerIconClass, hideCloseButton, urgent },
    title: computed(() => notice.value.title),
    content: (toast) => <Content notice={notice.value} toast={toast} />,
  });
  shown = [...standing(), { notice, toast }];
  toast.show();
}

/** The other side has given up, or another device of the attendee has answered. */
export const takeBackNotice = (id: string) => find(id)?.toast.hide();

function Content({ notice, toast }: { notice: PersonNotice; toast: Sheet }) {
  const { text, person, size = 70, children, answers = [] } = notice;
  const isAnswering = useRef(false);

  async function answer({ onTap }: Answer) {
    if (isAnswering.current || toast.state.peek() !== 'shown') return;
    isAnswering.current = true;
    blockTaps();
    try {
      if ((await onTap()) !== false) toast.hide();
    } finally {
      isAnswering.current = false;
    }
  }

  return (
    <div class="personNotice">
      {text && <p class="greyFont">{text}</p>}
      <PersonRow person={person} size={size} />
      {children}
      {answers.length > 0 && (
        <div class="personNotice__answers">
          {answers.map((each) => (
            <button key={each.look} type="button" class={LOOKS[each.look]} onClick={() => answer(each)}>
              {(each.look === 'pickUp' || each.look === 'hangUp') && <Icon css="fas fa-phone-alt unstyledIcon" />}
              {each.text}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}
