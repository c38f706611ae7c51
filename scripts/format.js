import { spawnSync } from 'node:child_process'

// Writes the whole tree in the house's way. `npm test` says what isn't.
process.exit(spawnSync(process.execPath, ['node_modules/oxfmt/bin/oxfmt'], { stdio: 'inherit' }).status ?? 1)
