import './progress.css';

interface Props {
  id: string;
  /** The style class that gives it its colours. */
  class: string;
  fraction: number;
}

/** The words beside it say the same, so screen readers skip it. */
export function ProgressBar({ id, class: css, fraction }: Props) {
  return (
    <span id={id} class={`progressBar ${css}`} aria-hidden="true">
      <span key={fraction} class="progressBar__fill" style={{ width: `${fraction * 100}%` }} />
    </span>
  );
}
