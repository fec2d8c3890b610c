/*
 * Starts the practice service from the command line: it reads the options, checks the sample name,
 * finds a port and prints how to sign in.
 */
import { parseArgs } from 'node:util';
import { isSampleName, SAMPLES } from './samples';
import { SAMPLE_PASSWORD, SAMPLE_PEOPLE } from './samples/people';
import { type Service, type ServiceOptions, startService } from './server';

const PORTS_TO_TRY = 20;

/** Another practice service may have the port: a second one takes the next that is free. */
async function startOnFreePort(
  options: ServiceOptions & { port: number },
  triesLeft = PORTS_TO_TRY,
): Promise<Service> {
  try {
    // The await matters: without it, a rejected start would pass by the catch below and no other
    // port would be tried.
    return await startService(options);
  } catch (error) {
    const isTaken = error instanceof Error && 'code' in error && error.code === 'EADDRINUSE';
    // Other errors end the search at once. With 20 tries from port 4310, the last one is 4329.
    if (!isTaken || triesLeft <= 1) throw error;
    const port = options.port + 1;
    console.log(`Port ${options.port} is taken, trying ${port}.`);
    return startOnFreePort({ ...options, port }, triesLeft - 1);
  }
}

const main = async (): Promise<void> => {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '4310' },
      host: { type: 'string', default: '127.0.0.1' },
      web: { type: 'string' },
      sample: { type: 'string', default: 'lively' },
    },
  });
  const { host, web, sample } = values;
  if (!isSampleName(sample)) {
    throw new Error(`--sample takes one of: ${Object.keys(SAMPLES).join(', ')}`);
  }
  // Port 0 lets the system pick a free port, so the address to print has to come from the started
  // service.
  const { url } = await startOnFreePort({ port: Number(values.port), host, web, sample });
  // startOwnService finds the address by the words "is running:", followed by spaces, the address
  // and a line break, so this wording has to stay in step with it.
  console.log(`
Pembra Stores is running:  ${url}

Sign in with the password ${SAMPLE_PASSWORD} as
${SAMPLE_PEOPLE.map(({ email, is }) => `  ${email.padEnd(22)}${is}`).join('\n')}

E-mailed codes and links show up here and on ${url}/practice/mail
`);
};

main().catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
});
