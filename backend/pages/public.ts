/*
 * Serves the accessibility statement as one self-contained HTML page, put together once at loading
 * with the stylesheet written into it.
 */
import type { FastifyInstance } from 'fastify'
import css from './pages.css?raw'

const accessibility = `<!doctype html><html lang="pt-PT"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Acessibilidade</title>
<style>${css} body { padding: 16px } h2 { margin: 24px 0 8px } p { margin-bottom: 12px }</style>
<main>
<p>Queremos que a app sirva a toda a gente. Seguimos as regras europeias de acessibilidade (EN 301 549 e WCAG 2.2, nível AA).</p>
<h2>O que pode fazer</h2>
<p>Aumentar o texto até ao dobro, usar um leitor de ecrã, escolher o tema escuro e reduzir o movimento: a app segue as definições do telemóvel.</p>
<h2>O que ainda falta</h2>
<p>As páginas dos nossos parceiros podem não seguir todas estas regras.</p>
<h2>Encontrou um obstáculo?</h2>
<p>Diga-nos em Ajuda › Contactar. Respondemos em 10 dias úteis.</p>
</main></html>`

/** Public pages of the programme itself, which the app frames. */
export async function publicPages(server: FastifyInstance) {
  // With default-src 'none' the page can load no scripts, images or fonts, and 'unsafe-inline' is
  // there for its own style element. The last three directives don't fall back on default-src, so
  // they have to be named.
  server.get('/publico/acessibilidade', (_, reply) => reply.type('text/html')
    .header('content-security-policy', "default-src 'none'; style-src 'unsafe-inline'; frame-ancestors 'self'; base-uri 'none'; form-action 'none'").send(accessibility))
}
