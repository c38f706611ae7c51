import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { parseEnv } from 'node:util'

const settings = ['.env', '.env.local', '.env.production', '.env.production.local']
const sources = ['index.html', 'vite.config.ts', 'package.json', 'package-lock.json', 'public', 'src', 'backend', ...settings]

function fingerprint() {
  // The tests' tool has read .env into the environment.
  const given = { ...parseEnv(readFileSync('.env', 'utf8')), ...process.env }
  const names = Object.keys(given).filter(name => name.startsWith('VITE_'))
  // npm gives them in another order.
  const hash = createHash('sha256').update(JSON.stringify(given, names.sort()))
  const files = sources
    .filter(existsSync)
    .flatMap(source => (statSync(source).isFile() ? source : readdirSync(source, { recursive: true }).map(file => `${source}/${file}`)))
  for (const file of files)
    if (!/\.test\.|\/(examples|samples)\./.test(file) && statSync(file).isFile()) hash.update(file).update(readFileSync(file))
  return hash.digest('hex').slice(0, 12)
}

const bundle = (...options) =>
  new Promise((done, fail) => {
    const command = ['node_modules/vite/bin/vite.js', 'build', '--bypass-lock', '--logLevel', 'warn', ...options]
    const vite = spawn(process.execPath, command, { env: { ...process.env, NODE_ENV: 'production' }, stdio: 'inherit' })
    vite.on('close', status => (status === 0 ? done() : fail(new Error('The app could not be built.'))))
  })

function isRunning(pid) {
  try {
    return process.kill(pid, 0)
  } catch ({ code }) {
    return code === 'EPERM'
  }
}

/** Whoever asks for a build uses it until the process ends, and notes that there. Its folder counts as new from then on. */
function use(folder) {
  const note = `${folder}/${process.pid}.user`
  writeFileSync(note, '')
  process.on('exit', () => rmSync(note, { force: true }))
  return folder
}

/** Those that nobody has asked for since yesterday, and nobody uses. */
function removeOld() {
  for (const name of existsSync('dist') ? readdirSync('dist') : []) {
    const folder = `dist/${name}`
    // Another build may just have taken it away.
    const age = Date.now() - (statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? Infinity)
    if (age > 24 * 60 * 60 * 1000 && !readdirSync(folder).some(file => file.endsWith('.user') && isRunning(parseInt(file))))
      rmSync(folder, { recursive: true, force: true })
  }
}

/** Builds the app and its back end, unless these very sources were built before, and tells the folder. */
export async function build() {
  const folder = `dist/${fingerprint()}`
  if (existsSync(folder)) return use(folder)
  console.error('Building ...')
  removeOld()
  const unfinished = `${folder}-${process.pid}`
  mkdirSync(unfinished, { recursive: true })
  try {
    await Promise.all([bundle('--outDir', `${unfinished}/app`), bundle('--outDir', `${unfinished}/backend`, '--ssr')])
    if (!existsSync(folder)) renameSync(unfinished, folder)
  } finally {
    rmSync(unfinished, { recursive: true, force: true })
  }
  return use(folder)
}
