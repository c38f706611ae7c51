/*
 * Draws samples of the kit on one page, each inside a Piece that gives its name and says when to
 * take it. PiecesLogic holds the state behind them: a tap changes one of its fields, and the
 * samples that read the field follow. Many samples share a field, so one tap may show in several
 * places. Piece makes its id from the first word of the name, so no two names should begin with
 * the same word. The last sample lists what moreIcons exports, so a new icon there appears without
 * a change here.
 */
import { Onboarding, OnboardingPageContent } from '../app/frames/Onboarding'
import { Banner } from '../blocks/Banner'
import { BrandSign } from '../blocks/BrandSign'
import { Card_MenuMore, Card_MenuMoreItem } from '../blocks/Card_MenuMore'
import { Choice } from '../blocks/Choice'
import { Face, FaceScale } from '../blocks/FaceScale'
import { Badge_Label, BrevantaPayTag, ExclusiveApp_Label } from '../blocks/labels'
import { InternalBrowser } from '../blocks/InternalBrowser'
import { ListItemWrapper2 } from '../blocks/ListItemWrapper2'
import { MaisLink3 } from '../blocks/MaisLink3'
import { PersonalDataItemExtended } from '../blocks/PersonalDataItemExtended'
import { PictureCard, PictureCards } from '../blocks/PictureCard'
import { Popup_3Sections, Popup_5Sections } from '../blocks/Popup'
import { StarsRating } from '../blocks/StarsRating'
import { Tag, Tags } from '../blocks/Tag'
import { NumberPlate, Vehicle } from '../blocks/Vehicle'
import { Block, block } from '../runtime'
import { Awning } from '../ui/Awning'
import { Button, IconButton } from '../ui/Button'
import { Callout } from '../ui/Callout'
import { celebrate } from '../ui/celebrate'
import { Call, ColourGround, Stage } from '../ui/ColourGround'
import { ConfirmSheet } from '../ui/ConfirmSheet'
import { Facts } from '../ui/Facts'
import { Switch } from '../ui/fields'
import { Figure } from '../ui/Figure'
import { Foot } from '../ui/Foot'
import { Group } from '../ui/Group'
import { Header } from '../ui/Header'
import { BackIcon, CardIcon, HeartIcon, UserIcon } from '../ui/icons'
import { Lead } from '../ui/Lead'
import { ListItem } from '../ui/ListItem'
import * as moreIcons from '../ui/moreIcons'
import { Panel } from '../ui/Panel'
import { Receipt, Ticket } from '../ui/Paper'
import { QuantityInput } from '../ui/QuantityInput'
import { RedCard } from '../ui/RedCard'
import { RoundPicture } from '../ui/RoundPicture'
import { SearchSelect } from '../ui/SearchSelect'
import { Select } from '../ui/Select'
import { Steps } from '../ui/Steps'
import { SwipedCards } from '../ui/SwipedCards'
import { Tabs } from '../ui/Tabs'
import { TextArea } from '../ui/TextArea'
import { Piece } from './Piece'

/**
 * The place in the list becomes the value, as text, and the detail counts from 1: Foz Clara stands
 * at place 1, so its value is '1' and its detail is Distrito 2. Putting a name in front of others
 * shifts their values, and with them the town that is chosen at the start. Select and SearchSelect
 * both take this list.
 */
const towns = [
  'Vila Nova do Rio',
  'Foz Clara',
  'Pedra Nova',
  'Serra do Zimbro',
  'Costa Lume',
  'Ribeira Alta',
  'Monte Alvo',
  'Vale Dourado',
  'Alto do Zimbro',
  'Serra Branca',
  'Montalvar',
  'Vale Sereno',
  'Ponte Nova',
  'Santa Maria da Feira',
  'Solum',
].map((label, place) => ({ value: `${place}`, label, detail: `Distrito ${place + 1}` }))

/**
 * Holds what the samples show and the handlers that change it. The view hands the methods over
 * bare, as in onClick={page.Turn}, and they use `this`, so they count on the page to keep them
 * bound. Handlers that get a value take it from an object with a named field, the way the pieces
 * report it.
 */
class PiecesLogic extends Block {
  /**
   * Counts from 0. Both Tabs and the row of period tags read it, so choosing the second tab also
   * marks Mês anterior.
   */
  Place = 0
  /**
   * One flag for samples of two states. The list compares it with !place: while it is true the row
   * at place 0 is chosen, because !0 is true, and while it is false the row at place 1 is. The two
   * Choice cards take it and its opposite, so exactly one of them is chosen; at the start that is
   * Outra coisa, the one with the text area inside.
   */
  IsOn = true
  /**
   * FaceScale and StarsRating show the same rating, so a tap on one moves the other. The single
   * Face beside them has a fixed 5 and doesn't follow.
   */
  Rating = 4
  /**
   * Shared by the text area inside the second Choice and the one below the selects: what is typed
   * in one stands in the other.
   */
  Text = ''
  /**
   * Must be one of the values in towns, from '0' to '14', and a text like them. This one is Foz
   * Clara, the second name.
   */
  Town = '1'
  /**
   * The name of the sheet or popup that is open. One field serves the five of them, so no two are
   * open together. What it starts with is none of their names, and Close puts that back.
   */
  Open = ''
  /**
   * The answer to a tap wherever a sample has nothing of its own to do: rows, cards, the banner,
   * even the end of the tutorial. It doesn't ask who was tapped, so with two rows or two choices a
   * tap on either moves the mark to the other. Switches that show IsOn flip with it, the one in
   * the Entrance popup too.
   */
  Turn() {
    this.IsOn = !this.IsOn
  }
  /**
   * For both Tabs, which report the chosen place in an object. The period tags don't come through
   * here; they set the field in their own onClick.
   */
  SetPlace({ Place }: { Place: number }) {
    this.Place = Place
  }
  /**
   * Both rating pieces report here, with the new rating under NewRating.
   */
  Rate({ NewRating }: { NewRating: number }) {
    this.Rating = NewRating
  }
  /**
   * Called by Select and SearchSelect alike, so a town chosen in one is chosen in the other as
   * well.
   */
  SetTown({ Value }: { Value: string }) {
    this.Town = Value
  }
  /**
   * Needs no name, because Open knows just one. The sheets use it as OnClose and most of their
   * buttons as onClick, so leaving a sheet and answering it end the same way here.
   */
  Close() {
    this.Open = ''
  }
  /**
   * Stands in for a payment: nothing is sent, it just takes 1.5 seconds. The Continuar button of
   * the first ConfirmSheet uses it, to show how a sheet looks while its action runs. The other
   * sheets close at once.
   */
  Pay() {
    // busy is given a function and not a running promise, so the wait begins when busy calls it.
    // Its result is returned, so that who called Pay can wait for the end too.
    return this.busy(
      () =>
        new Promise(done =>
          this.after(1500, () => {
            // Before done, so that the sheet is already told to close when the work counts as
            // ended. The other way round its button could be ready for a second tap while the
            // sheet still stands.
            this.Close()
            // Hands on no value; what counts is that the promise ends. Nothing else settles it, so
            // without this call the work would never be over.
            done(undefined)
          }),
        ),
    )
  }
}

/** What many screens are made of. */
export const Pieces = block(PiecesLogic, page => (
  <>
    <Piece name="Group" use="Rows that belong together, in a quiet frame: settings, ways to pay, the data of an account.">
      <Group title="Os seus dados">
        <MaisLink3 start={<UserIcon />} text="Dados da conta" onClick={page.Turn} />
        <MaisLink3 start={<moreIcons.MailIcon />} text="Comunicações" detail="SMS, e-mail, carta e marcas" onClick={page.Turn}>
          Português
        </MaisLink3>
        <Switch start={<moreIcons.ReceiptIcon />} label="Fatura eletrónica" detail="Em vez de papel" isOn={page.IsOn} onClick={page.Turn} />
      </Group>
      <Group>
        <PersonalDataItemExtended label="Morada" value="Rua da Nossa Senhora da Boa Viagem, 128, 3.º esquerdo" />
        <PersonalDataItemExtended label="Telefone" value="" />
      </Group>
    </Piece>
    <Piece name="MaisLink3, PersonalDataItemExtended" use="A row that leads on, and a row that tells one thing: both above.">
      <MaisLink3 text="Em que lojas" WithBottom onClick={page.Turn} />
    </Piece>
    <Piece name="ListItem" use="A row. With isChosen it carries the round mark: filters, stores, cards.">
      <ul>
        {['Brevanta Bairro', 'Tovelar'].map((name, place) => (
          <li key={name}>
            <ListItem
              start={<img src={`/art/brands/${place ? 'tovelar' : 'bairro'}.svg`} alt="" width="44" height="44" />}
              title={name}
              detail="Rua do Comércio 14"
              end="600 m"
              isChosen={page.IsOn === !place}
              onClick={page.Turn}
            />
          </li>
        ))}
      </ul>
    </Piece>
    <Piece name="ListItemWrapper2" use="Larger rows, each of which introduces something: advantages, apps, brands.">
      <ListItemWrapper2>
        {['balance', 'parking'].map(art => (
          <MaisLink3
            key={art}
            start={<RoundPicture src={`/art/advantages/${art}.svg`} />}
            text="Saldo em cartão"
            detail="Use-o em todas as lojas do programa"
            onClick={page.Turn}
          />
        ))}
      </ListItemWrapper2>
    </Piece>
    <Piece name="Choice" use="One of a few answers, each a card of its own; what it asks further stands inside.">
      <Choice title="A rapidez" isChosen={!page.IsOn} onClick={page.Turn} />
      <Choice title="Outra coisa" isChosen={page.IsOn} onClick={page.Turn}>
        <TextArea
          name="why"
          label="O que foi?"
          value={page.Text}
          OnTextChange={({ Text }) => {
            // Written straight to the page, as no method of the logic sets Text. The field then
            // comes back through value, so the text area shows what the page holds and not a copy
            // of its own.
            page.Text = Text
          }}
        />
      </Choice>
    </Piece>
    <Piece name="Tabs" use="The parts of a screen: on a line, or two halves in a pill.">
      <Tabs label="Vantagens" tabs={['Vantagens', 'Marcas Associadas']} place={page.Place} OnSelect={page.SetPlace} />
      <br />
      <Tabs
        label="Pagar"
        isPill
        tabs={[
          <>
            <CardIcon size={20} />
            Cartões
          </>,
          'Preferências',
        ]}
        place={page.Place}
        OnSelect={page.SetPlace}
      />
    </Piece>
    <Piece name="Tag, Tags" use="Narrow what stands below: a period, a subject, a place.">
      <Tags label="Período" isLine>
        {['Mês atual', 'Mês anterior', 'Últimos 3 meses', 'Último ano'].map((name, place) => (
          <Tag
            key={name}
            IsSelected={place === page.Place}
            onClick={() => {
              // Each tag closes over its own place, from 0 to 3: a tap on Últimos 3 meses sets 2,
              // and IsSelected then holds for that tag alone. The field is also the one both Tabs
              // read.
              page.Place = place
            }}>
            {name}
          </Tag>
        ))}
      </Tags>
    </Piece>
    <Piece name="Lead, RoundPicture" use="Opens a form or a choice.">
      <Lead title="A fatura sai com estes dados" picture="/art/advantages/receipts.svg">
        Confirme-os antes de guardar.
      </Lead>
    </Piece>
    <Piece name="Select, SearchSelect, TextArea" use="One of a few values; one of many, with a search; a few sentences.">
      <div style="display:grid;gap:16px">
        <Select name="short" label="Distrito" options={towns} value={page.Town} OnSelect={page.SetTown} />
        <SearchSelect name="long" label="Concelho" options={towns} value={page.Town} OnSelect={page.SetTown} />
        <TextArea
          name="message"
          label="O que aconteceu?"
          value={page.Text}
          OnTextChange={({ Text }) => {
            // The same field as in the Choice above. A sample that should keep its own words needs
            // a field of its own.
            page.Text = Text
          }}
        />
      </div>
    </Piece>
    <Piece name="Callout" use="A sentence that belongs to what stands above it.">
      <Callout>Fica no lugar do cartão que tem agora.</Callout>
      <br />
      <Callout isWarning>O número ou o PIN não estão certos. Confirme e tente novamente.</Callout>
    </Piece>
    <Piece name="Receipt, Facts, Figure" use="What was or will be paid is paper, torn off below; its facts stand under a dashed line.">
      <Receipt>
        <img src="/art/brands/tovelar.svg" alt="" width="56" height="56" />
        <h3>Tovelar</h3>
        <Figure>1284,90 €</Figure>
        <Facts
          facts={[
            ['Loja', 'Tovelar Santa Maria da Feira'],
            ['Número de cartão', '2610004829107'],
          ]}
        />
      </Receipt>
    </Piece>
    <Piece name="Ticket" use="Vouchers and passes, in parts with bites between them; isRow for lists.">
      <Ticket>
        <h3>Sábado, 02-01-2027, 18:00</h3>
        <p>2048 7715 3062</p>
      </Ticket>
      <br />
      <Ticket isRow>
        <HeartIcon />
        <div>
          <b>Voucher</b>
          <br />
          <small>12 € cada</small>
        </div>
      </Ticket>
    </Piece>
    <Piece name="QuantityInput" use="isBig where how many is what the screen asks; else the small one in its row.">
      <div style="display:grid;justify-items:center;gap:16px">
        <QuantityInput isBig label="Bilhetes" InitialValue={2} MinValue={1} MaxValue={4} ValueChangedEvent={() => {}} />
        <QuantityInput label="Vales" InitialValue={3} MinValue={1} MaxValue={4} ValueChangedEvent={() => {}} />
      </div>
    </Piece>
    <Piece name="Foot" use="The screen's one action, in reach of the thumb: the layout's footer. What is bought and its sum stand above.">
      <Foot count="3 lugares" sum="30 €">
        <Button>Continuar</Button>
      </Foot>
    </Piece>
    <Piece
      name="ConfirmSheet, Popup_3Sections, Popup_5Sections"
      use="Asks before something counts and tells how it ended; a picture with its words, in the middle or from the edge.">
      {['ConfirmSheet', 'Result', 'Popup', 'Sheet', 'Entrance'].map(name => (
        <Button
          key={name}
          look="soft"
          onClick={() => {
            // The name is the button's text and also what each isOpen below compares with, so both
            // must change together: a name that no isOpen knows would open nothing. ConfirmSheet
            // and Result are two uses of ConfirmSheet, and Popup and Sheet are two of
            // Popup_3Sections, the latter with isSheet.
            page.Open = name
          }}>
          {name}
        </Button>
      ))}
      <ConfirmSheet
        isOpen={page.Open === 'ConfirmSheet'}
        title="Trocar saldo por milhas"
        picture="/art/advantages/miles.svg"
        figure="2000 milhas"
        text="do programa Avelin Miles&Rota"
        OnClose={page.Close}
        footer={<Button onClick={page.Pay}>Continuar</Button>}>
        <Facts
          facts={[
            ['Paga com o saldo em cartão', '20 €'],
            ['Fica com', '22,85 €'],
          ]}
        />
      </ConfirmSheet>
      <ConfirmSheet
        isOpen={page.Open === 'Result'}
        title="Dados guardados"
        picture="/art/advantages/receipts.svg"
        text="A próxima fatura já sai com o NIF 234 567 899."
        OnClose={page.Close}
        footer={
          <>
            <Button onClick={page.Close}>Continuar</Button>
            <Button look="plain" onClick={page.Close}>
              Agora não
            </Button>
          </>
        }
      />
      <Popup_3Sections
        isOpen={page.Open === 'Popup'}
        title="Ficou tudo guardado"
        picture="/art/help/league.svg"
        OnClose={page.Close}
        footer={
          <>
            <Button onClick={page.Close}>Continuar com 2 vouchers</Button>
            <Button look="soft" onClick={page.Close}>
              Libertar vouchers
            </Button>
          </>
        }>
        Ainda tem 2 vouchers reservados. Quer continuar com a compra?
      </Popup_3Sections>
      <Popup_3Sections
        isSheet
        isOpen={page.Open === 'Sheet'}
        title="Ganhou 2 €"
        picture="/art/coupons/yogurt.svg"
        OnClose={page.Close}
        footer={<Button onClick={page.Close}>Continuar</Button>}>
        O cupão já está na app.
      </Popup_3Sections>
      <Popup_5Sections
        isOpen={page.Open === 'Entrance'}
        title="Final four"
        picture="/art/help/league.svg"
        OnClose={page.Close}
        footer={<Button onClick={page.Close}>Compreendi</Button>}
        end={<Switch label="Não mostrar de novo" isOn={page.IsOn} onClick={page.Turn} />}>
        Os bilhetes comprados na app dão entrada direta no estádio.
      </Popup_5Sections>
    </Piece>
    <Piece name="RedCard" use="Who the cardholder is and what they have: one a screen.">
      <RedCard onClick={page.Turn}>
        <UserIcon />
        <b>Conta e definições</b>
      </RedCard>
    </Piece>
    <Piece name="PictureCard, PictureCards" use="Places to go, as pictures.">
      <PictureCards>
        {['balance', 'parking', 'news'].map(art => (
          <PictureCard
            key={art}
            picture={`/art/advantages/${art}.svg`}
            title="Saldo em cartão"
            detail="até 31-12-2026"
            onClick={page.Turn}
          />
        ))}
      </PictureCards>
    </Piece>
    <Piece name="Card_MenuMore, Card_MenuMoreItem" use="Many places under a word, each a round drawing.">
      <Card_MenuMore title="Poupar">
        {['balance', 'exclusive', 'miles', 'news', 'parking'].map(art => (
          <Card_MenuMoreItem key={art} picture={`/art/advantages/${art}.svg`} onClick={page.Turn}>
            Vantagens e marcas
          </Card_MenuMoreItem>
        ))}
      </Card_MenuMore>
    </Piece>
    <Piece name="SwipedCards, Dots" use="Few big things, one at a time: tickets, purchases to rate, parked cars.">
      <div style="margin:0 -16px">
        <SwipedCards
          label="Bilhetes"
          cards={[1, 2, 3].map(place => (
            <Ticket key={place}>
              <h3>Bilhete {place}</h3>
              <p>de 3</p>
            </Ticket>
          ))}
        />
      </div>
    </Piece>
    <Piece name="FaceScale, Face, StarsRating" use="How something went, in one tap.">
      <FaceScale Rating={page.Rating} OnRatingChange={page.Rate} />
      <StarsRating Rating={page.Rating} OnRatingChange={page.Rate} />
      <Face rating={5} size={24} />
    </Piece>
    <Piece name="Badge_Label, ExclusiveApp_Label, BrevantaPayTag" use="A word or two that set one thing apart.">
      <div style="display:flex;gap:8px">
        <Badge_Label>Termina a 31-12</Badge_Label>
        <ExclusiveApp_Label />
        <BrevantaPayTag />
      </div>
    </Piece>
    <Piece
      name="ColourGround, Stage, Call, Panel"
      use="A game, a campaign or the league on its own colour, named on the screen's root; the app's ground rises over it.">
      <div style="height:640px;margin:0 -16px;--ground:#35215C;--disc:#4A3078">
        <ColourGround>
          <Header
            title="Roda da Sorte"
            start={
              <IconButton label="Voltar">
                <BackIcon />
              </IconButton>
            }
          />
          <Call>Hoje é dia de sorte?</Call>
          <Stage>
            <img src="/art/games/wheel.svg" alt="" width="220" />
          </Stage>
          <div style="display:grid;gap:8px;padding:16px 16px 40px">
            <Button look="gold">Rodar</Button>
            <Button look="white">Concluir</Button>
          </div>
          <Panel>
            <h2>Ajude-a a crescer</h2>
          </Panel>
        </ColourGround>
      </div>
    </Piece>
    <Piece name="Onboarding" use="A short tutorial that a screen shows once (app/frames).">
      <div style="height:760px;margin:0 -16px">
        <Onboarding
          OnFinish={page.Turn}
          pages={[
            <OnboardingPageContent picture="/art/help/pay.svg" title="Mostre o código e a cancela abre-se" />,
            <OnboardingPageContent picture="/art/help/coupons.svg" title="Cupões e campanhas">
              Os seus cupões estão sempre consigo.
            </OnboardingPageContent>,
          ]}
        />
      </div>
    </Piece>
    <Piece name="Banner" use="An offer or a campaign: its picture, the words on the calm half.">
      <Banner picture="/art/banners/garden.svg" sign="Tovelar" action="Ver oferta" onClick={page.Turn}>
        Uma planta nova todos os meses
      </Banner>
    </Piece>
    <Piece name="BrandSign, Steps, Awning" use="Whose it is; how far one has come; a shop, a market.">
      <ListItem start={<BrandSign brand={{ ThumbnailPath: '/art/brands/zefi.svg' }} />} title="Zefi Baixa" end="24,99 €" />
      <ListItem start={<BrandSign />} title="Outra loja" />
      <Steps steps={['Equipa', 'Setor', 'Titulares', 'Pagamento']} place={2} />
      <br />
      <Steps steps={2} place={0} />
      <br />
      <Awning />
    </Piece>
    <Piece name="Vehicle, NumberPlate" use="Cars carry their plate; the plate is as large as its text.">
      <div style="width:180px">
        <Vehicle colour="#F6A313">AB-12-CD</Vehicle>
      </div>
      <p style="padding:4px;font-size:2rem">
        <NumberPlate>24-PV-81</NumberPlate>
      </p>
    </Piece>
    <Piece name="InternalBrowser" use="The page of another service, under one sentence of ours.">
      <div style="margin:0 -16px">
        <InternalBrowser isPaper src="about:blank" title="Serviço">
          A app não vê estes dados.
        </InternalBrowser>
      </div>
    </Piece>
    <Piece name="celebrate" use="Confetti for what was won.">
      <Button look="soft" onClick={celebrate}>
        Ganhou!
      </Button>
    </Piece>
    <Piece name="moreIcons" use="Signs that the start doesn't show.">
      <div style="display:flex;flex-wrap:wrap">
        {Object.entries(moreIcons).map(([name, Icon]) => (
          <IconButton key={name} label={name} title={name}>
            <Icon />
          </IconButton>
        ))}
      </div>
    </Piece>
  </>
))
