import { execFileSync } from 'node:child_process'
import { cpSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

const rounds = 5
const median = values => values.toSorted((a, b) => a - b)[values.length >> 1]

/**
 * Measures the app beside itself as it stood at this commit. They take turns: the machine's speed changes within minutes, and two
 * runs of the same code differ by a tenth.
 */
export function compare(commit, names) {
  const then = mkdtempSync(join(tmpdir(), 'velmora-'))
  const git = (...words) => execFileSync('git', words, { stdio: 'inherit' })
  git('worktree', 'add', '--quiet', '--force', '--detach', then, commit)
  try {
    // Both are measured in the same way.
    cpSync('bench', join(then, 'bench'), { recursive: true })
    const figures = {}
    for (let round = 0; round < rounds; round++)
      for (const [at, cwd] of ['.', then].entries()) {
        const lines = execFileSync(process.execPath, ['scripts/run.js', 'bench', ...names], { cwd, stdio: ['ignore', 'pipe', 'inherit'] })
        for (const line of `${lines}`.trim().split('\n')) {
          const { name, value, unit } = JSON.parse(line)
          figures[name] ??= { unit, values: [[], []] }
          figures[name].values[at].push(value)
        }
      }
    for (const [name, { unit, values }] of Object.entries(figures))
      console.log(JSON.stringify({ name, value: median(values[0]), then: median(values[1]), unit }))
  } finally {
    git('worktree', 'remove', '--force', then)
  }
}
