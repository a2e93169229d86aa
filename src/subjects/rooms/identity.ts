/** The platform calls every participant "Ann Lee (<contact id>)", and a presenter "~Ann Lee (<contact id>)". */

const CONTACT_ID_IN_BRACKETS = 39;

export const getContactId = ({ identity }: { identity: string }) =>
  identity.slice(identity.lastIndexOf('(') + 1, identity.lastIndexOf(')'));

export function getDisplayInfo({ identity }: { identity: string }) {
  const name = identity.slice(0, -CONTACT_ID_IN_BRACKETS);
  const isPresenter = name.startsWith('~');
  const displayName = isPresenter ? name.slice(1) : name;
  const firstLetters = displayName.split(' ', 2).map(([letter = '']) => letter);
  return { displayName, isPresenter, initials: firstLetters.join('') };
}
