/*
 * Sells craft recipes and makes products from them. A recipe is a ticket whose number is the
 * CraftDesignRef: buying adds one, and crafting uses one up together with coins and materials.
 * Clothes take their own path, from the cabinet into the bags; furniture and artifacts go through
 * Take and Give.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

void UnpickClothes(Act& act, const Json& material) {
  Json& cabinet = act.Bag["ClothCabinetItemList"];
  Json* piece = Find(cabinet, "EquipmentRef", material["ItemRef"]);
  // A missing piece counts as 0. With 3 in the cabinet and 2 needed, 1 is left and the client is
  // told a change of -2.
  int used = Number(material, "Count"), left = (piece ? Number(*piece, "ItemCount") : 0) - used;
  if (!piece || left < 0) act.Refuse("UnderflowMaterial");
  (*piece)["ItemCount"] = left;
  // An entry that reaches 0 is removed. The piece pointer must not be used after this.
  if (left == 0) Erase(cabinet, "EquipmentRef", material["ItemRef"]);
  act.Tell("ClothCabinetChangeItemCount",
           {{"EquipmentRef", material["ItemRef"]}, {"NewItemCount", left}, {"DeltaItemCount", -used}});
}

void SewClothes(Act& act, int product) {
  GiveClothes(act, {{"ItemRef", product}, {"Count", 1}});
  for (const Json& bag : List(act.Bag, "ClothBagList")) {
    int pieces = 0;
    for (const Json& piece : List(bag, "ItemList")) pieces += Number(piece, "ItemCount");
    // The new piece has already been given, so it is in the sum. A bag filled exactly to its
    // Capacity passes.
    if (pieces > Number(act.Design.Row("ClothBag", bag["ClothBagRef"]), "Capacity")) act.Refuse("OverflowClothBag");
  }
}

// Makes a product. Uses up the recipe and the materials, which are of the same kind as the product.
void Craft(Act& act) {
  const Json& design = act.Row("CraftDesign", act.Asked("CraftDesignRef"));
  Take(act, Goods::Ticket, act.Asked("CraftDesignRef"), 1);
  Pay(act, Money::Coin, Number(design, "CostCoin"));
  if (design["Type"] == "Equipment") {
    for (const Json& material : MaterialsOf(design)) UnpickClothes(act, material);
    return SewClothes(act, design["Product"]);
  }
  Goods kind = design["Type"] == "Furniture" ? Goods::Furniture : Goods::Artifact;
  for (const Json& material : MaterialsOf(design)) Take(act, kind, material["ItemRef"], material["Count"]);
  Give(act, kind, design["Product"], 1);
}

}  // namespace

void AddCraftAnswers(Answers& answers) {
  answers.On("CraftShopDesignBuyReq", [](Act& act) {
    const Json& design = act.Row("CraftDesign", act.Asked("CraftDesignRef"));
    Pay(act, Money::Coin, Number(design, "CraftDesignCoin"));
    Pay(act, Money::Crystal, Number(design, "CraftDesignCrystal"));
    Pay(act, Money::Heart, Number(design, "CraftDesignHeart"));
    Give(act, Goods::Ticket, act.Asked("CraftDesignRef"), 1);
  });
  answers.On("CraftShopItemBuyReq", Craft);
}

}  // namespace sandbox
