/*
 * Words for two coupon rules, each told in a RuleSheet that brings the switch and the button.
 */
import { say } from '../runtime'
import { RuleSheet, type RuleSheetProps } from './RuleSheet'

/**
 * Each rule sets these three itself, after the spread. A caller still decides when it opens, what
 * happens on closing and, if need be, the switch's question.
 */
type CouponRuleProps = Omit<RuleSheetProps, 'picture' | 'title' | 'children'>

/** The fuel partner takes one coupon a purchase, and another one has just given way. */
export const FuelPartnerRule = (sheet: CouponRuleProps) => (
  <RuleSheet {...sheet} picture="/art/partners/zovo.svg" title={say('Um cupão Zovo de cada vez', 'One Zovo coupon at a time')}>
    {say(
      'Fica escolhido este. O outro continua nos seus cupões, para depois.',
      'This one stays chosen. The other one stays in your coupons for later.',
    )}
  </RuleSheet>
)

/**
 * The invisible U+2060 in the Portuguese text keeps "trazê-lo" from breaking after its hyphen.
 */
export const ArchiveRule = (sheet: CouponRuleProps) => (
  <RuleSheet {...sheet} picture="/art/help/archive.svg" title={say('Guardado no arquivo', 'Kept in the archive')}>
    {say(
      'Enquanto lá estiver, não é usado nas compras. Pode trazê-\u2060lo de volta quando quiser.',
      'While it’s there, no purchase uses it. Bring it back whenever you like.',
    )}
  </RuleSheet>
)
