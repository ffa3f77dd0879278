/*
 * Runs the recipe shop: a list of recipes, the details of the chosen one, and its purchase.
 * UpdateView stores the wanted tab and product, and OnUpdateView opens that tab. ResetLayout fills
 * the list and chooses an entry through SelectDesignSlot, which also scrolls to it if a product
 * was asked for. A successful purchase runs ResetLayout again, which tries to keep the same recipe
 * chosen.
 */
#include "game/ui/screens/craft/CraftDesignWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/net/requests/CraftShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/craft/CraftGoods.h"
#include "schema/design/Artifact.h"

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using engine::TextureWidget;

static const engine::Declares<CraftDesignWidget, CraftScreen> declaredCraftDesignWidget(
    "CraftDesignWidget",
    [](auto& type) { type.Operation("OnClickCraftDesginBuy", &CraftDesignWidget::OnClickCraftDesginBuy); });
static const engine::Declares<CraftDesignSlot, CraftSlot> declaredCraftDesignSlot("CraftDesignSlot", [](auto& type) {
  type.Field("costTexture", &CraftDesignSlot::costTexture);
  type.Field("costLabel", &CraftDesignSlot::costLabel);
});

// Shows the price in the first currency that the recipe is sold for.
static void ShowRecipePrice(const Kivra::Blueprint::CraftDesign& design, TextureWidget* icon, Label* label) {
  // The order decides what is shown: a recipe priced at 0 coins, 5 crystals and 3 hearts shows 5
  // crystals. If all three are 0, the icon and the text are empty.
  const std::pair<const char*, std::int32_t> prices[] = {{"Coin", design.CraftDesignCoin()},
                                                         {"Crystal", design.CraftDesignCrystal()},
                                                         {"Heart", design.CraftDesignHeart()}};
  auto* price = std::ranges::find_if(prices, [](auto& one) { return one.second != 0; });
  bool isFree = price == std::end(prices);
  icon->texture = isFree ? nullptr : ResourceHelper::GetItemIconTextureByName(price->first);
  label->text = isFree ? "" : ToNumberString(price->second);
}

void CraftDesignWidget::UpdateView(Kivra::Blueprint::CraftDesignType designType, std::int32_t itemRef) {
  ForgetChoice();
  curTabIndex = designType == Kivra::Blueprint::CraftDesignType::Equipment ? 0 : 1;
  selectedItemRefId = itemRef;
  // If the screen is not expanded yet, the tab and the product wait in the members until
  // OnUpdateView runs.
  if (IsExpanded()) OnUpdateView();
}

void CraftDesignWidget::OnUpdateView() {
  dropDownState = false;
  ChangeTab(curTabIndex);
}

void CraftDesignWidget::ResetLayout() {
  DesignList designs = FindDesigns();
  // Remembers the recipe itself and not its place, because the place can change when the list is
  // rebuilt.
  auto chosen = selectedDesign ? selectedDesign->Design : nullptr;
  for (const auto& design : designs) {
    // A requested product overrides the former choice. If several recipes make it, the last one
    // found wins.
    if (design->Product() == selectedItemRefId) chosen = design;
  }
  // Puts the highest ID first: 3, 7, 5 becomes 7, 5, 3.
  std::ranges::stable_sort(designs, std::greater(), [](auto& design) { return design->ID(); });
  FillList(designs);
  selectedDesign = nullptr;
  if (designs.empty()) return;
  auto place = std::ranges::find(designs, chosen);
  // Falls back to the first entry if the former choice is not in this list.
  SelectDesignSlot(ItemAt(place == designs.end() ? 0 : static_cast<int>(place - designs.begin())));
}

// The base call comes first, because the scrolling reads `selectedDesign`. The product is reset to
// 0 as it is read, so the list jumps only once and stays put when the player later picks a recipe.
void CraftDesignWidget::SelectDesignSlot(std::shared_ptr<CraftShopItemData> item) {
  CraftScreen::SelectDesignSlot(std::move(item));
  if (std::exchange(selectedItemRefId, 0) < 1) return;
  recipeGrid->ResetPosition();
  recipeGrid->SetPosition(selectedDesign->Index);
}

void CraftDesignWidget::ClearLView() {
  CraftScreen::ClearLView();
  viewTransform->At<Label>("LView/Name")->text = "";
  viewTransform->At<Label>("LView/BtnPanel/Button/Price")->text = "";
}

// Needs a chosen recipe, as `selectedDesign` is used without a check.
void CraftDesignWidget::UpdateLView() {
  const Kivra::Blueprint::CraftDesign& design = *selectedDesign->Design;
  viewTransform->At<Label>("LView/Name")->text = CraftGoods::ProductName(design);
  SceneObject* button = viewTransform->At("LView/BtnPanel/Button");
  // Forgets a first touch on the button, which was meant for another recipe.
  TDoubleClickButton::ForceDisable(button);
  // The second touch is asked for only if the recipe has a price in crystals.
  TDoubleClickButton::BeforeCrystals(button)->SetEnabled(design.CraftDesignCrystal() != 0);
  ShowRecipePrice(design, button->At<TextureWidget>("Icon"), button->At<Label>("Price"));
  Update3DLook();
}

void CraftDesignWidget::OnClickCraftDesginBuy() {
  auto lock = LockStorage::CraftShop;
  // The choice is tested first, so that the lock is not taken when there is nothing to buy. While
  // a purchase holds the lock, further clicks are ignored.
  if (!selectedDesign || !lock->TryLock()) return;
  engine::Vector2 from = GUIUtil::UIWorldToUIScreenPoint(viewTransform->At("LView/BtnPanel/Button")->Position());
  NetworkHelper::SendCraftShopDesignBuy(selectedDesign->Design->ID(), from)->Unlock(lock)->OnSuccess(object, [this] {
    // If the screen is closed, this would start the cameras of its models, and nothing would stop them.
    if (IsExpanded()) ResetLayout();
  });
}

void CraftDesignSlot::UpdateView() {
  const Kivra::Blueprint::CraftDesign& design = *itemData->Design;
  object->At("Child/Select")->SetActive(itemData->Selected);
  // Clothes have a background of their own, so exactly one of the two is active.
  object->At("Child/Icon/BG")->SetActive(!CraftGoods::IsClothes(design));
  object->At("Child/Icon/BG_E")->SetActive(CraftGoods::IsClothes(design));
  object->At<Label>("Child/Count")->text = ToNumberString(CraftGoods::Recipes(design));
  ShowRecipePrice(design, costTexture.Get(), costLabel.Get());
}
