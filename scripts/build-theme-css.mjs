// Writes src/shell/theme/tokens.css from the colour tokens, so that each token path is a style class.
// Usage: node scripts/build-theme-css.mjs [--check]
import { readFileSync, writeFileSync } from 'node:fs';
import typescript from 'typescript';

const target = 'src/shell/theme/tokens.css';
const source = readFileSync('src/shell/theme/colors.ts', 'utf8');
const { outputText } = typescript.transpileModule(source, { compilerOptions: { module: 'ESNext', target: 'ESNext' } });
const { Colors } = await import(`data:text/javascript,${encodeURIComponent(outputText)}`);

const fixed = [];
const themed = { dark: [], light: [] };

function collect(path, value) {
  if (typeof value === 'string') {
    fixed.push(`  --color-${path.join('-')}: ${value};`);
    return;
  }
  const isPair = 'light' in value && 'dark' in value;
  if (isPair) {
    // A pair follows the theme under its own name.
    for (const theme of ['dark', 'light']) themed[theme].push(`      --color-${path.join('-')}: ${value[theme]};`);
    fixed.push(`  --color-${path.join('-')}: ${value.dark};`);
  }
  // Below the groups themselves (background, glass, surface) the two halves of a pair need no names of their own.
  if (isPair && path.length > 2) return;
  for (const [name, member] of Object.entries(value)) collect(name === 'DEFAULT' ? path : [...path, name], member);
}
collect([], Colors);

const css = `/* Made by scripts/build-theme-css.mjs from colors.ts: change the colours there. */
@theme {
${fixed.join('\n')}
}

@layer theme {
  :root {
    @variant dark {
${themed.dark.join('\n')}
    }

    @variant light {
${themed.light.join('\n')}
    }
  }
}
`;

if (!process.argv.includes('--check')) writeFileSync(target, css);
else if (readFileSync(target, 'utf8') !== css) {
  console.error(`${target} is out of date: run node scripts/build-theme-css.mjs`);
  process.exit(1);
}
