const { mkdirSync, realpathSync, writeFileSync } = require('node:fs');
const { request } = require('node:http');
const { dirname, join, relative } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { withUniwindConfig } = require('uniwind/metro');
require('./scripts/project/laterScripts');

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('db', 'riv');

// Into the transformed files are written the build settings, and the way from the router's package to the routes, which
// differs between copies of the project that share node_modules: each such build needs files of its own.
const buildSettings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
const place = relative(realpathSync(join(__dirname, 'node_modules')), __dirname);
config.cacheVersion = JSON.stringify([place, ...buildSettings.sort()]);

// A module runs when something of it is first used: the first screen does not wait for the others.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// In a browser the app starts from a task of its own. Called from the end of the bundle, the first error that some
// library throws and catches makes the browser read the whole bundle again to say where it stood: 70 ms.
const runModule = config.serializer.getRunModuleStatement;
config.serializer.getRunModuleStatement = (id, prefix) => {
  const run = runModule(id, prefix).replace(/;$/, '');
  return `typeof document==='undefined'?${run}:queueMicrotask(()=>${run});`;
};

// In the bundle modules are numbers. Measurements read here which file each of them stands for.
const moduleNumbers = new Map();
config.serializer.createModuleIdFactory = () => (path) => {
  if (!moduleNumbers.has(path)) moduleNumbers.set(path, moduleNumbers.size);
  return moduleNumbers.get(path);
};
if (process.env.MODULE_NAMES) {
  process.on('exit', () => {
    const names = Array.from(moduleNumbers.keys(), (path) => relative(__dirname, path));
    mkdirSync(dirname(process.env.MODULE_NAMES), { recursive: true });
    writeFileSync(process.env.MODULE_NAMES, JSON.stringify(names));
  });
}

// What libraries bring and the app never uses. What they ask for there finds an empty module.
const unused = new RegExp(
  [
    '@sentry-internal.replay', // a recorder of web pages
    'expo-symbols', // a megabyte, for a kind of tabs that the app does not have
    // Most ways to come, to go and to change places: things here fade or grow. The linter knows these names, too.
    'reanimated.+\\b(Bounce|Flip|Lightspeed|Pinwheel|Roll|Rotate|Slide|Stretch)[.]',
    'reanimated.+\\b(Curved|EntryExit|Fading|Jumping|Sequenced)Transition[.]',
    'bottom-sheet.+touchables',
    'gesture-handler.+web_hammer', // how it once read gestures in browsers
  ].join('|'),
);
// The gallery runs on a phone with the floating bubble, whose settings can be chosen there.
const chosenPhone = {
  '@/platform/androidVersion': '@/platform/fakes/androidVersion',
  '@/platform/localNotifications': '@/platform/fakes/localNotifications',
  '@/platform/nokaBubble': '@/platform/fakes/bubblePhone',
};
const isGallery = process.env.NOKA_GALLERY === '1';
config.resolver.resolveRequest = (context, asked, platform) => {
  const name = (isGallery && chosenPhone[asked]) || asked;
  // Imports that the bundler has moved to their first use look like `require` to it: without this, the core of the
  // crash reports comes a second time, in its other build.
  if (name === '@sentry/core') return context.resolveRequest({ ...context, isESMImport: true }, name, platform);
  // zod brings its messages in fifty languages; English ones are enough for the log.
  const isZod = /[\\/]zod[\\/]/.test(context.originModulePath);
  const file = isZod ? name.replace('/locales/index.js', '/locales/en.js') : name;
  const found = context.resolveRequest(context, file, platform);
  return unused.test(found.filePath) ? { type: 'empty' } : found;
};

// Page and development backend on one origin: no CORS, the same relative URLs as in the built app.
const backendPaths = /^\/(api|noka|noka-production-uploads|ingest|dev|crash)(\/|$|\?)/;
config.server.enhanceMiddleware = (metro) => (req, res, next) => {
  if (!backendPaths.test(req.url)) return metro(req, res, next);
  const { method, url: path, headers } = req;
  const out = request({ host: '127.0.0.1', port: process.env.API_PORT ?? 4100, path, method, headers }, (reply) => {
    res.writeHead(reply.statusCode, reply.headers);
    reply.pipe(res);
  });
  out.on('error', () => res.writeHead(502).end());
  req.pipe(out);
};

module.exports = withUniwindConfig(config, { cssEntryFile: './src/global.css', dtsFile: './uniwind-types.d.ts' });
