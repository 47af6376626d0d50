const { precomputeChunkFilenames } = require('@expo/metro-config/build/serializer/computeChunkFilenames');
const serializer = require('@expo/metro-config/build/serializer/serializeChunks');

const { Chunk, graphToSerialAssetsAsync } = serializer;

/**
 * In the web build, what is imported with `import()` gets a script of its own, with all that it needs beyond the first
 * script. Expo by itself loads whatever two such parts share at the start, which would grow with every new screen.
 */
serializer.graphToSerialAssetsAsync = async (config, choices, entry, preModules, graph, options) => {
  const { artifacts, assets } = await graphToSerialAssetsAsync(config, choices, entry, preModules, graph, options);
  if (!choices.splitChunks) return { artifacts, assets };

  const partOf = new Map();
  const addPart = (path, isLater) => {
    const module = graph.dependencies.get(path);
    const part = new Chunk(path, new Set([module]), graph, options, isLater, false, !isLater);
    const first = partOf.get(entry);
    const later = [];
    for (const needed of part.deps) {
      for (const dependency of needed.dependencies.values()) {
        const target = graph.dependencies.get(dependency.absolutePath);
        if (!target || first?.deps.has(target)) continue;
        if (dependency.data.data.asyncType) later.push(target.path);
        else part.deps.add(target);
      }
    }
    partOf.set(path, part);
    if (!isLater) for (const { path: inside } of part.deps) partOf.set(inside, part);
    for (const target of later) if (!partOf.has(target)) addPart(target, true);
  };
  addPart(entry, false);
  partOf.get(entry).preModules = new Set(preModules);

  const chunks = new Set(partOf.values());
  const filenames = precomputeChunkFilenames({
    chunks,
    chunksByPath: partOf,
    serializerConfig: config.serializer,
    recomputeChunkNames: true,
  });
  const scripts = await Promise.all(
    Array.from(chunks, (chunk) => chunk.serializeToAssetsAsync(config.serializer, partOf, filenames, choices)),
  );
  return { artifacts: [...scripts.flat(), ...artifacts.filter(({ type }) => type.startsWith('css'))], assets };
};
