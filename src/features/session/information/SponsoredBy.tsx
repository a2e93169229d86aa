/*
 * Shows one sponsor logo at a time and, with two or more, moves on every four seconds while the
 * previous one is still there to leave.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { useReachable } from '../../../core/offline/useReachable';

const TURN_MS = 4000;

/** The sponsors' logos in one frame, in which they take turns. */
export function SponsoredBy({ logos }: { logos: string[] }) {
  const [turn, setTurn] = useState(0);
  const takeTurns = logos.length > 1;
  useEffect(() => {
    if (!takeTurns) return;
    const timer = setInterval(() => setTurn((before) => before + 1), TURN_MS);
    return () => clearInterval(timer);
  }, [takeTurns]);

  // Hooks must run in every render, so this comes after them.
  if (logos.length === 0) return null;
  // The count only grows and the remainder picks the logo: with three, turn 4 brings in index 1
  // while index 0 goes. The key `turn - 1` is the one that logo had when it came, so its element
  // is kept.
  return (
    <figure class="sponsoredBy">
      <figcaption class="greyFont font14">{getMessage('SponsoredBy', 'Sponsored By')}</figcaption>
      <div class="sponsoredBy__frame">
        {turn > 0 && <Logo key={turn - 1} class="sponsoredBy__going" address={logos[(turn - 1) % logos.length]} />}
        <Logo key={turn} class={takeTurns ? 'sponsoredBy__coming' : ''} address={logos[turn % logos.length]} />
      </div>
    </figure>
  );
}

function Logo({ address, class: css }: { address: string | undefined; class: string }) {
  const logo = useReachable(address);
  return logo && <img {...logo} class={css} alt="" />;
}
