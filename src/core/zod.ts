import { z } from 'zod';

// A schema would compile itself at its first use. That takes a phone's engine many times longer than reading what the
// app has to read by it.
z.config({ jitless: true });

export { z };
