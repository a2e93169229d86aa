import { computed, type Signal, signal, untracked } from '@preact/signals';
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
  /** Told when the attendee closes it without an answer. */
  onClose?: () => void;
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

/**
 * What a notice says now. It follows the signals that this reads, so that it never asks what has been answered on a page,
 * on another device or by the other side. Null when there is nothing left to answer: then the notice goes.
 */
type Describe = () => PersonNotice | null;

interface Shown {
  id: string;
  first: PersonNotice;
  latest: Signal<Describe>;
  toast: Sheet;
}

let shown: readonly Shown[] = [];

/** One that is sliding out has been answered: the same may come anew. */
const standing = () => shown.filter(({ toast }) => toast.state.peek() === 'shown');
const find = (id: string) => standing().find((notice) => notice.id === id);

export const isNoticeShown = (id: string) => find(id) !== undefined;

/** The same notice never stands twice: shown again, it says the new things where it stands. */
export function showPersonNotice(id: string, describe: Describe) {
  const first = untracked(describe);
  if (!first) return takeBackNotice(id);
  const { headerIconClass, hideCloseButton, urgent } = first;
  const known = find(id);
  if (known && known.first.hideCloseButton === hideCloseButton && known.first.urgent === urgent) {
    known.latest.value = describe;
    return;
  }
  known?.toast.destroy();
  const latest = signal(describe);
  const now = computed(() => latest.value());
  let last = first; // Stands there until the notice has slid away.
  const notice = computed(() => {
    last = now.value ?? last;
    return last;
  });
  const toast = getToast({
    id,
    headerIconClass,
    hideCloseButton,
    urgent,
    title: computed(() => notice.value.title),
    while: () => now.value !== null,
    onClose: first.onClose && (() => notice.peek().onClose?.()),
    content: (toast) => <Content notice={notice.value} toast={toast} />,
  });
  shown = [...standing(), { id, first, latest, toast }];
  toast.show();
}

/** For what no signal tells. */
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
      <div role="alert">
        <PersonRow person={person} size={size} />
      </div>
      {children}
      {answers.length > 0 && (
        <div class="personNotice__answers">
          {answers.map((each, index) => (
            <button key={index} type="button" class={LOOKS[each.look]} onClick={() => answer(each)}>
              {(each.look === 'pickUp' || each.look === 'hangUp') && <Icon css="fas fa-phone-alt unstyledIcon" />}
              {each.text}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}
