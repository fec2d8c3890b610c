import { parseArgs } from 'node:util';
import { isSampleName, SAMPLES } from './samples';
import { SAMPLE_PASSWORD, SAMPLE_PEOPLE } from './samples/people';
import { startService } from './server';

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
  const { url } = await startService({ port: Number(values.port), host, web, sample });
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
