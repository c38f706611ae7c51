/*
 * Holds the notices an account starts with and turns them into records on request. Each call gives
 * them fresh ids and counts their timestamps back from the present moment, so the texts look
 * equally recent whenever an account begins.
 */
import { randomUUID } from 'node:crypto'
import { addMinutes, now } from '../../src/runtime/dates'
import type { Words } from '../runtime/sessions'

/**
 * A notice before it has an id or a date. Both texts are pairs, Portuguese first and English
 * second.
 */
interface Notification {
  title: Words
  body: Words
  /**
   * Turned into minutes before now: 26 becomes addMinutes(now(), -1560).
   */
  hoursAgo: number
  /**
   * Left out, it counts as unread.
   */
  isRead?: boolean
}

/**
 * Written from newest to oldest. The mapping keeps this order and does not sort, so a new entry
 * belongs at the place its hoursAgo gives it.
 */
const notifications: Notification[] = [
  {
    title: ['Tem cupões novos', 'You have new coupons'],
    body: ['Estão na app. Veja até quando valem.', 'They’re in the app. See when they expire.'],
    hoursAgo: 2,
  },
  {
    title: ['Estacione 2\u00A0horas sem pagar', 'Park free for 2\u00A0hours'],
    body: [
      'As primeiras 2\u00A0horas são grátis nas lojas Brevanta com parque. Junte a sua matrícula na app e a cancela abre sozinha, à entrada e à saída. Pode guardar quatro matrículas e trocá-las quando quiser.',
      'The first 2\u00A0hours are free at Brevanta stores with a car park. Add your number plate to the app and the barrier opens by itself, on your way in and out. You can keep four plates and change them whenever you like.',
    ],
    hoursAgo: 26,
  },
  {
    title: ['Junte selos e leve uma frigideira', 'Collect stamps and take a frying pan home'],
    body: ['1 selo por cada 10\u00A0€ em compras. A caderneta está na app.', 'One stamp for every €10 you spend. The book is in the app.'],
    hoursAgo: 74,
    isRead: true,
  },
  {
    title: ['O seu telemóvel é o cartão', 'Your phone is the card'],
    body: ['Na caixa, toque em «Usar cartão» e mostre o código.', 'At the till, tap “Use Card” and show the code.'],
    hoursAgo: 9 * 24,
    isRead: true,
  },
]

/** What the programme has told a cardholder when the app begins. */
export const newNotifications = () => notifications.map(({ title, body, hoursAgo, isRead = false }) =>
  ({ Id: randomUUID() as string, Title: title, Body: body, Timestamp: addMinutes(now(), -60 * hoursAgo), IsRead: isRead }))
