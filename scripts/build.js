import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs'

const sources = ['index.html', 'vite.config.ts', 'package-lock.json', '.env', '.env.local', 'public', 'src', 'backend']

function fingerprint() {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  const hash = createHash('sha256').update(JSON.stringify(settings))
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

/** Builds the app and its back end, unless these very sources were built before, and tells the folder. */
export async function build() {
  const folder = `dist/${fingerprint()}`
  if (existsSync(folder)) return folder
  console.error('Building ...')
  // A server may still be running from another build, so only old ones go.
  for (const old of existsSync('dist') ? readdirSync('dist') : []) {
    // Another build may just have taken it away.
    const age = Date.now() - (statSync(`dist/${old}`, { throwIfNoEntry: false })?.mtimeMs ?? Infinity)
    if (age > 24 * 60 * 60 * 1000) rmSync(`dist/${old}`, { recursive: true, force: true })
  }
  const unfinished = `${folder}-${process.pid}`
  mkdirSync(unfinished, { recursive: true })
  try {
    await Promise.all([bundle('--outDir', `${unfinished}/app`), bundle('--outDir', `${unfinished}/backend`, '--ssr', 'backend/main.ts')])
    if (!existsSync(folder)) renameSync(unfinished, folder)
  } finally {
    rmSync(unfinished, { recursive: true, force: true })
  }
  return folder
}
