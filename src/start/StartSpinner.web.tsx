/** What the page itself has shown since before any script (public/index.html), read before React takes its place. */
const splash = document.getElementById('splash')?.outerHTML ?? '';

export const StartSpinner = () => <div dangerouslySetInnerHTML={{ __html: splash }} />;
