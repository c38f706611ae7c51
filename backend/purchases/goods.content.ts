/*
 * Holds the goods of each brand as plain tuples, with no logic of its own. A shelf is unique
 * within a brand but not across brands: towels is a kitchen cloth at 2.90 in the food list, a
 * blanket at 17.90 for ZEFI and a bath towel at 9.90 for TOVELAR. A shelf therefore tells the
 * product only together with the brand.
 */
import type { BrandCode } from '../programme/brands'

/**
 * What a brand sells: the shelf, which coupons name too, a product that lies there,
 * and the price of a piece or a litre. Some are only bought by who came for them.
 */
type Goods = [shelf: string, name: string, price: number, isRare?: true][]

/**
 * The fields go by position, and the last is either true or left out, never false. Shelves with
 * similar names are separate keys: cheese and freshCheese, or coffee and espresso, are different
 * rows with their own prices.
 */
const food: Goods = [
  ['fruit', 'Maçã Royal Gala', 2.1], ['vegetables', 'Brócolos', 1.9], ['bread', 'Pão de forma', 1.8],
  ['milk', 'Leite meio-gordo 1 l', 0.95], ['fish', 'Dourada', 7.4],
  ['meat', 'Bifes da vazia', 8.9], ['coffee', 'Café moído 250 g', 3.4], ['detergent', 'Detergente da roupa', 8.5],
  ['wine', 'Vinho tinto do Douro', 5.5], ['cheese', 'Queijo da ilha', 3.9],
  ['eggs', 'Ovos M/L x12', 3.1], ['yogurt', 'Iogurte natural', 0.45], ['chocolate', 'Chocolate de culinária', 2.4],
  ['water', 'Água 6 x 1,5 l', 2.3], ['pasta', 'Arroz agulha 1 kg', 1.6],
  ['olives', 'Azeite virgem extra 75 cl', 7.9], ['gelado', 'Gelado de baunilha', 4.3], ['shampoo', 'Champô', 4.9],
  ['pizza', 'Pizza fresca', 3.9], ['pets', 'Ração para gato', 6.5],
  ['paper', 'Papel de cozinha', 2.7], ['glasses', 'Dois copos de vidro', 9.9, true], ['pans', 'Frigideira de 24 cm', 19.9, true],
  ['towels', 'Pano de cozinha', 2.9],
  ['natal', 'Bolo-rei 750 g', 8.9, true], ['toys', 'Puzzle de madeira', 9.9, true], ['cod', 'Bacalhau graúdo 1 kg', 13.9, true],
  ['cafeteria', 'Café e pastel de nata', 2.2, true], ['espresso', 'Café', 0.9, true], ['pastry', 'Croissant', 1.3, true],
  ['cones', 'Cone de gelado', 2.5, true],
  ['freshCheese', 'Requeijão', 1.6, true], ['slices', 'Fiambre fatiado 200 g', 2.9, true], ['tins', 'Atum em azeite', 1.9, true],
  ['frozen', 'Camarão congelado', 8.9, true], ['juice', 'Sumo de laranja 1 l', 2.2, true], ['plants', 'Ramo de flores', 6.9, true],
  ['organic', 'Cenouras biológicas', 1.9, true], ['creams', 'Creme hidratante', 6.9, true], ['books', 'Caderno A4', 2.5, true],
]

/**
 * The Record type makes the compiler ask for a list as soon as a brand code is added. BREVANTA and
 * BAIRRO hold the same array, not copies, so a change to food reaches both. Each brand has at
 * least one good that isn't rare; for ZOVO that is fuel alone, priced by the litre.
 */
export const goods: Record<BrandCode, Goods> = {
  BREVANTA: food,
  BAIRRO: food,
  DARODEZ: [['baby', 'Fraldas tamanho 4', 11.9], ['toys', 'Roca de madeira', 6.9], ['shampoo', 'Banho suave', 4.5],
    ['porridge', 'Papa de cereais', 3.9, true]],
  ZEFI: [['shirt', 'Camisa de linho', 22.9], ['shoes', 'Ténis', 39.9], ['towels', 'Manta', 17.9],
    ['children', 'Camisola de criança', 14.9, true]],
  TOVELAR: [['plants', 'Costela-de-adão', 12.9], ['lamp', 'Lâmpada LED', 4.5], ['towels', 'Toalha de banho', 9.9],
    ['tools', 'Chave de fendas', 7.9], ['garden', 'Terra para vasos 20 l', 5.9, true]],
  ZOVO: [['fuel', 'Gasóleo simples', 1.7], ['carwash', 'Lavagem', 8, true]],
  ZOVOCAFE: [['coffee', 'Café', 0.9], ['bread', 'Tosta mista', 3.5]],
}
