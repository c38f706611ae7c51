import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'

const sources = ['index.html', 'vite.config.ts', 'package-lock.json', '.env', '.env.local', 'public', 'src', 'backend']

function fingerprint() {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  const hash = createHash('sha256').update(JSON.stringify(settings))
  const files = sources.filter(existsSync).flatMap(source =>
    statSync(source).isFile() ? source : readdirSync(source, { recursive: true }).map(file => `${source}/${file}`))
  for (const file of files) if (!file.includes('.test.') && statSync(file).isFile()) hash.update(file).update(readFileSync(file))
  return hash.digest('hex')
}

const bundle = (...options) => new Promise((done, fail) => {
  const command = ['node_modules/vite/bin/vite.js', 'build', '--bypass-lock', '--logLevel', 'warn', ...options]
  const vite = spawn(process.execPath, command, { env: { ...process.env, NODE_ENV: 'production' }, stdio: 'inherit' })
  vite.on('close', status => (status === 0 ? done() : fail(new Error('The app could not be built.'))))
})

/** Builds the app and its back end into `dist/`, unless they stand there from these very sources. */
export async function build() {
  const made = fingerprint()
  if (existsSync('dist/made-from') && readFileSync('dist/made-from', 'utf8') === made) return
  console.error('Building ...')
  // Made aside and moved at the end, so that `dist/` is always whole.
  const folder = `dist-${process.pid}`
  mkdirSync(folder)
  try {
    await Promise.all([bundle('--outDir', `${folder}/app`), bundle('--outDir', `${folder}/backend`, '--ssr', 'backend/main.ts')])
    writeFileSync(`${folder}/made-from`, made)
    rmSync('dist', { recursive: true, force: true })
    renameSync(folder, 'dist')
  } finally {
    rmSync(folder, { recursive: true, force: true })
  }
}
