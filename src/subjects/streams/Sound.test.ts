/*
 * Plays short scripts of steps on a set of sounds and compares who is heard at the end. A bare
 * name begins a sound, a minus ends it, and "tap:" toggles it. The room silences others but is
 * left out of the result.
 */
import { expect, it } from 'vitest';
import { Sound } from './Sound';

it.each([
  ['stage feed', 'feed'],
  ['feed stage', 'stage'],
  ['stage feed -feed', 'stage'],
  ['stage feed tap:feed', 'stage'],
  ['stage feed tap:stage', 'stage'],
  ['stage tap:stage feed -feed', ''],
  ['feed stage interpreter', 'stage interpreter'],
  ['interpreter feed room', ''],
  ['room stage', ''],
  ['room feed', 'feed'],
  ['interpreter room -room', 'interpreter'],
  ['stage room epilogue -stage', ''],
  ['stage epilogue -stage feed -feed', 'epilogue'],
  ['stage epilogue -stage feed tap:epilogue', 'epilogue'],
  ['feed covered', 'feed'],
])('after "%s" one hears "%s"', (steps, heard) => {
  // Ensembles are compared by identity, so this one empty object is what joins the stage and the
  // interpreter.
  const ensemble = {};
  const stage = new Sound({ ensemble });
  const sounds: Record<string, Sound> = {
    stage,
    epilogue: stage, // the next player in the same place begins before the last has gone
    covered: new Sound({ isHidden: () => true }),
    interpreter: new Sound({ ensemble }),
    feed: new Sound({ isAnnouncement: true }),
    room: new Sound({ isConversation: true }),
  };
  const playing = new Map<string, (() => void) | undefined>();
  for (const step of steps.split(' ')) {
    const name = step.replace(/^(-|tap:)/, '');
    if (step === name) playing.set(name, sounds[name]?.begin());
    else if (step.startsWith('tap:')) sounds[name]?.toggle();
    else {
      playing.get(name)?.();
      playing.delete(name);
    }
  }
  const players = [...playing.keys()].filter((name) => name !== 'room' && !sounds[name]?.muted.value);
  // The list of sounding sounds is shared by the whole module; whatever still plays has to end
  // here, or it would count in the next row.
  for (const end of playing.values()) end?.();
  expect(players.join(' ')).toBe(heard);
});
