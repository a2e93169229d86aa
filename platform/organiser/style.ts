/**
 * Styles every organiser page; the text goes into the head's style element as it stands. It relies
 * on class names in the markup: parts and contents on the overview, phones for the frames, row for
 * forms in one line. From 84rem on, the contents leave the flow for the margin beside the centred
 * 60rem column: at exactly 84rem they are 42 - 33 = 9rem wide, start at 1.5rem and end 1.5rem
 * before the column's edge at 12rem. The phones lift the column's width limit. The remove button
 * is matched by the name that the server also reads.
 */
export const style = `
  :root { color-scheme: light; font: 16px/1.5 system-ui, sans-serif; color: #1f2933; background: #f4f5f7; }
  body { margin: 0; }
  header { display: flex; justify-content: space-between; gap: 1rem; padding: 1rem 1.5rem; background: #1f2933; }
  header a { color: #fff; text-decoration: none; }
  header a:first-child { font-weight: 600; }
  header a:last-child { text-decoration: underline; }
  main { max-width: 60rem; margin: 0 auto; padding: 1.5rem; display: grid; gap: 1.5rem; }
  .parts { display: grid; grid-template-columns: minmax(0, 1fr); gap: 1.5rem; }
  .parts section { overflow-x: auto; }
  .parts h2 { scroll-margin-top: 1.5rem; }
  .contents { display: flex; flex-wrap: wrap; gap: 0 1.25rem; }
  .contents a { padding: .375rem 0; color: #1f2933; font-size: .875rem; }
  @media (min-width: 84rem) {
    .contents { position: fixed; inset: 5.5rem auto 1rem 1.5rem; flex-flow: column; width: calc(50vw - 33rem); overflow: auto; }
    .contents a { padding: .1875rem 0; text-decoration: none; }
    .contents a:hover { text-decoration: underline; }
  }
  section { background: #fff; border-radius: .75rem; padding: 1.25rem 1.5rem; box-shadow: 0 1px 3px #0002; }
  h1, h2 { margin: 0 0 .75rem; line-height: 1.25; }
  h1 { font-size: 1.5rem; }
  h2 { font-size: 1.125rem; }
  p { margin: 0 0 .75rem; color: #52606d; }
  table { width: 100%; border-collapse: collapse; }
  th, td { text-align: left; padding: .375rem .75rem .375rem 0; vertical-align: middle; }
  th { font-size: .875rem; font-weight: 600; color: #52606d; }
  input, select, textarea, button { font: inherit; padding: .4375rem .75rem; border: 1px solid #9aa5b1; border-radius: .375rem; }
  select { background: #fff; }
  input { width: 100%; box-sizing: border-box; }
  textarea { width: 100%; box-sizing: border-box; font: 14px/1.45 ui-monospace, monospace; }
  button { cursor: pointer; background: #1f6feb; border-color: #1f6feb; color: #fff; }
  button[name=remove] { background: #fff; border-color: #b42318; color: #b42318; }
  summary { cursor: pointer; padding: .5rem 0; }
  details form { padding-bottom: 1rem; }
  form + h2 { margin-top: 1.5rem; }
  form + form { margin-top: 1rem; }
  main:has(.phones) { max-width: none; }
  .phones { display: flex; flex-wrap: wrap; justify-content: center; gap: 2rem; background: none; box-shadow: none; }
  .phones figure { margin: 0; }
  .phones figcaption { padding-bottom: .5rem; font-weight: 600; text-align: center; }
  .phones iframe { width: 390px; height: 844px; border: .75rem solid #1f2933; border-radius: 2.5rem; background: #fff; }
  .row { display: flex; flex-wrap: wrap; gap: .75rem; align-items: end; }
  .row label { display: grid; gap: .25rem; font-size: .875rem; }
`;
