/*
 * Serves a few fixed information pages, each at its own path, as complete HTML documents. Their
 * words are set when the module loads; the theme comes from each request's query, and the styles
 * for it are written into the page itself. Unlike the development pages, these are registered in
 * production too.
 */
import type { FastifyInstance } from 'fastify'
import styleIn, { themeOf } from './style'

/**
 * Called in two steps: the first fixes language, title and text, and the function it returns takes
 * the theme at each request. The style has to stand inline, since the policy sent with the page
 * admits no stylesheet by address.
 */
const page = (lang: string, title: string, text: string) => (theme: string) =>
  `<!doctype html><html lang="${lang}"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>${styleIn(theme)} body { padding: 16px } h2 { margin: 24px 0 8px } p { margin-bottom: 12px }</style>
<main>${text}</main></html>`

/**
 * The keys are the routes themselves. A passage in another language than its page carries its own
 * lang, as the English half of the first page does, so that screen readers pronounce it rightly.
 */
const places = {
  '/plano-de-saude-gratis-velmora/': page(
    'pt-PT',
    'Halvesta',
    `
<h1>O plano de saúde do seu cartão</h1>
<p>É grátis para quem tem o cartão Velmora, e para quem vive na mesma casa. Não é um seguro: mostre o cartão na clínica e pague o preço do plano.</p>
<h2>Como aderir</h2>
<p>Não precisa. Escolha a clínica na app, marque a consulta e leve o cartão.</p>
<h2>Ficou com dúvidas?</h2>
<p>Escreva-nos na app, em Mais › Ajuda › Contactar. Respondemos por e-mail.</p>
<h2 lang="en">The health plan that comes with your card</h2>
<p lang="en">It’s free for everybody with a Velmora card, and for those who live with them. It isn’t insurance: show your card at the clinic and pay the plan’s price.</p>
<p lang="en">Any questions? Write to us in the app, under More › Help › Contact us. We’ll reply by e-mail.</p>`,
  ),
  '/publico/acessibilidade': page(
    'pt-PT',
    'Acessibilidade',
    `
<p>Queremos que toda a gente possa usar a app. Seguimos as regras europeias de acessibilidade (EN\u00A0301\u00A0549 e WCAG 2.2, nível AA).</p>
<h2>O que pode fazer</h2>
<p>Aumentar o texto até ao dobro, usar um leitor de ecrã, escolher o tema escuro e reduzir o movimento: a app segue as definições do telemóvel.</p>
<h2>O que ainda falta</h2>
<p>As páginas dos nossos parceiros podem não seguir todas estas regras.</p>
<h2>Encontrou um obstáculo?</h2>
<p>Diga-nos em Ajuda › Contactar. Respondemos em 10\u00A0dias úteis.</p>`,
  ),
  '/publico/accessibility': page(
    'en',
    'Accessibility',
    `
<p>We want everybody to be able to use the app. We follow the European rules for accessibility (EN\u00A0301\u00A0549 and WCAG 2.2, level AA).</p>
<h2>What you can do</h2>
<p>Make text up to twice as large, use a screen reader, choose the dark theme and reduce movement: the app follows your phone’s settings.</p>
<h2>What is still missing</h2>
<p>Our partners’ pages may not follow all of these rules.</p>
<h2>Is something in your way?</h2>
<p>Tell us under Help › Contact us. We answer within 10 working days.</p>`,
  ),
}

/** Public pages of the programme itself, which the app frames. */
export async function publicPages(server: FastifyInstance) {
  // The policy refuses whatever it doesn't name: a script or picture added to a text above would
  // not load. Fonts may only come as data, which is how the shared style brings its own, and only
  // pages of the same origin may frame these.
  for (const [place, draw] of Object.entries(places))
    server.get(place, (request, reply) =>
      reply
        .type('text/html')
        .header(
          'content-security-policy',
          "default-src 'none'; font-src data:; style-src 'unsafe-inline'; frame-ancestors 'self'; base-uri 'none'; form-action 'none'",
        )
        .send(draw(themeOf(request))),
    )
}
