/*
 * Runs the crafting screen on top of CraftScreen: it orders the designs by whether the player
 * holds a recipe, shows the recipe, materials and price of the chosen one, and sends the request
 * to craft it. The base class calls the overrides: ChangeTab() leads to ClearLView() and
 * ResetLayout(), and choosing a slot leads to UpdateLView(). The panel is emptied before it is
 * filled, and its button stays disabled until a design is shown. Coins are checked on the click
 * and not in the list, where CraftShopRecipeSlot marks designs by recipe and materials.
 */
#include "game/ui/screens/craft/CraftShopWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/CraftShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/framework/views/tooltips/TooltipShowMe.h"
#include "game/ui/screens/craft/CraftDesignWidget.h"
#include "game/ui/screens/craft/CraftGoods.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Artifact.h"
#include "schema/wire/Common.h"

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using engine::TextureWidget;
using Kivra::Blueprint::CraftDesignType;

static const engine::Declares<CraftShopWidget, CraftScreen> declaredCraftShopWidget("CraftShopWidget", [](auto& type) {
  type.Operation("OnClickCraftShopItemBuy", &CraftShopWidget::OnClickCraftShopItemBuy);
  type.Operation("OnClickCraftShopRecipe", &CraftShopWidget::OnClickCraftShopRecipe);
  type.Operation("OnPressMatSlot", &CraftShopWidget::OnPressMatSlot);
  type.Operation("OnReleaseMatSlot", &CraftShopWidget::OnReleaseMatSlot);
  type.Operation("OnClickCraftShopMat", &CraftShopWidget::OnClickCraftShopMat);
});
static const engine::Declares<CraftShopRecipeSlot, CraftSlot> declaredCraftShopRecipeSlot(
    "CraftShopRecipeSlot", [](auto& type) { type.Field("itemCount", &CraftShopRecipeSlot::itemCount); });

// Opens on the first tab with the drop-down closed. It is also run again from the coin shop's
// callback.
void CraftShopWidget::OnUpdateView() {
  dropDownState = false;
  ChangeTab(0);
}

void CraftShopWidget::ChangeTab(int index) {
  // The base goes first because UpdateTitle() reads the tab number it stores.
  CraftScreen::ChangeTab(index);
  UpdateTitle();
  // The hint names the recipe of an earlier choice and would be out of place on the new tab.
  viewTransform->At<TooltipShowMe>("LView/Tooltip")->Hide();
}

void CraftShopWidget::UpdateTitle() {
  // Indexed by curTabIndex, so the order must be that of the tabs in CraftScreen.cpp: clothes,
  // furniture, decorations.
  static constexpr const char* kByTab[] = {"Craft_Shop_Material_E", "Craft_Shop_Material_F", "Craft_Shop_Material_A"};
  viewTransform->At<Label>("LView/Label")->text = StringUtil::GetUIString(kByTab[curTabIndex]);
}

// Lists the designs for which the player has recipes, and below them the others, the newest first.
void CraftShopWidget::ResetLayout() {
  DesignList designs = FindDesigns();
  // The partition returns the part without recipes, and that part alone is sorted by falling ID;
  // the first part keeps the table's order. If the table holds 1 to 5 in order and the player has
  // recipes for 2 and 4, the list reads 2, 4, 5, 3, 1.
  auto others = std::ranges::stable_partition(designs, [](auto& design) { return CraftGoods::Recipes(*design) > 0; });
  std::ranges::stable_sort(others, std::greater(), [](auto& design) { return design->ID(); });
  FillList(designs);
  ClearLView();

  auto item = ItemAt(selectedDesign ? selectedDesign->Index : 0);
  // An empty category has no item at all, and the panel stays as ClearLView() left it.
  if (!item) return;
  // With nothing chosen, the first design is. This also fills the panel, so it must follow
  // ClearLView().
  if (!selectedDesign) return SelectDesignSlot(item);
  item->Selected = true;
  recipeGrid->UpdateAll();
}

void CraftShopWidget::ClearLView() {
  CraftScreen::ClearLView();
  SceneObject* view = viewTransform->At("LView");
  view->At<TextureWidget>("Recipe/Icon")->texture = nullptr;
  view->At<Label>("Recipe/Count")->text = "";
  view->At("Recipe/BG_C")->SetActive(selectedDesignType == CraftDesignType::Equipment);
  view->At("Recipe/BG_N")->SetActive(selectedDesignType != CraftDesignType::Equipment);
  ShowMaterial("Mat_1", nullptr);
  ShowMaterial("Mat_2", nullptr);
  view->At<Label>("Button/Price")->text = "";
  // Without a design on show there is nothing to craft; UpdateLView() decides about the button
  // again.
  view->At<TButtonEnabler>("Button")->enableButton = false;
}

// Needs a chosen design; SelectDesignSlot() sets it before calling this.
void CraftShopWidget::UpdateLView() {
  const Kivra::Blueprint::CraftDesign& design = *selectedDesign->Design;
  SceneObject* view = viewTransform->At("LView");
  view->At<TextureWidget>("Recipe/Icon")->texture = CraftGoods::Icon(design, design.Product());
  // One recipe is needed for each crafting, hence the fixed 1.
  view->At<Label>("Recipe/Count")->text = MaterialList::HeldOfNeeded(CraftGoods::Recipes(design), 1);
  ShowMaterial("Mat_1", design.Material1());
  ShowMaterial("Mat_2", design.Material2());
  view->At<Label>("Button/Price")->text = std::to_string(design.CostCoin());
  // Lack of coins does not disable the button, so that the click can lead to the coin shop.
  view->At<TButtonEnabler>("Button")->enableButton = CraftGoods::IsCraftable(design);
  Update3DLook();
}

void CraftShopWidget::ShowMaterial(const char* slotName, const std::shared_ptr<Kivra::MaterialItem>& material) {
  SceneObject* slot = viewTransform->At("LView")->At(slotName);
  // An empty slot gives a null design, so selectedDesign is not touched when the panel is cleared
  // with nothing chosen. The lines below test the design instead of the material.
  auto design = material ? selectedDesign->Design : nullptr;
  slot->At<TextureWidget>("Icon")->texture = design ? CraftGoods::Icon(*design, material->ItemRef()) : nullptr;
  slot->At<Label>("Count")->text =
      design ? MaterialList::HeldOfNeeded(CraftGoods::Owned(*design, material->ItemRef()), material->Count()) : "";
  // For clothes, Owned() counts the cabinet alone, and this object is shown with that number.
  slot->At("Cabinet")->SetActive(design && CraftGoods::IsClothes(*design));
}

void CraftShopWidget::OnClickCraftShopItemBuy() {
  auto lock = LockStorage::CraftShop;
  // The lock is tested before anything else happens, so a second click does nothing while the lock
  // is held.
  if (!IsExpanded() || lock->IsLocked() || !selectedDesign) return;
  const Kivra::Blueprint::CraftDesign& design = *selectedDesign->Design;
  // Having exactly the price is enough: with 100 coins a price of 100 goes through, while 99 opens
  // the coin shop.
  if (Me().Money->Coin() < design.CostCoin()) {
    return UIManager::Instance().ShowCoinShopWidget(GOAction<>::New(object)->OnLive([this] {
      // The screen may have been closed while the coin shop was open, and then there is nothing to
      // refresh.
      if (IsExpanded()) OnUpdateView();
    }));
  }
  // Taken before sending, and handed to the request to be unlocked. The screen closes at once
  // without waiting for the answer.
  lock->TryLock();
  NetworkHelper::SendCraftShopItemBuy(design.ID())->Unlock(lock);
  OnClickClose();
}

void CraftShopWidget::OnClickCraftShopRecipe() {
  if (!selectedDesign) return;
  // Keeps the design itself and not the selection, which may change or be cleared while the hint
  // is open.
  auto openShop = [design = selectedDesign->Design] {
    UIManager::Instance().ChangeToGUIView<CraftDesignWidget>(
        [design](CraftDesignWidget& shop) { shop.UpdateView(design->Type(), design->Product()); });
  };
  viewTransform->At<TooltipShowMe>("LView/Tooltip")
      ->UpdateView(CraftGoods::ProductName(*selectedDesign->Design), viewTransform->At("LView/Recipe"), openShop);
}

void CraftShopWidget::OnPressMatSlot(SceneObject* slot) {
  if (!selectedDesign) return;
  const Kivra::Blueprint::CraftDesign& design = *selectedDesign->Design;
  // Any name other than Mat_1 means the second material. A design may lack either one, so the
  // result is checked.
  const auto& material = slot->Name() == "Mat_1" ? design.Material1() : design.Material2();
  if (!material) return;
  // Materials are of the product's kind, so the design's type also tells the type of the material.
  auto type = design.Type() == CraftDesignType::Artifact ? TItemType::Artifact
              : CraftGoods::IsClothes(design)            ? TItemType::Equipment
                                                         : TItemType::Furniture;
  TItem{type, material->ItemRef()}.ShowTooltip(slot, {.opensLook = false});
}

void CraftShopWidget::OnReleaseMatSlot() { TItem::HideTooltip(); }

// ---- A design in the list

void CraftShopRecipeSlot::UpdateView() {
  static constexpr engine::Color enabledIconColor{1, 1, 1, 1}, disabledIconColor{1, 1, 1, 100 / 255.f};
  const Kivra::Blueprint::CraftDesign& design = *itemData->Design;
  std::int32_t owned = CraftGoods::Owned(design, design.Product());
  // Zero is shown as no number at all.
  itemCount->text = owned > 0 ? ToNumberString(owned) : "";
  object->At("Select")->SetActive(itemData->Selected);
  object->At("Sign")->SetActive(UpdateSignIcon());

  bool hasRecipe = CraftGoods::Recipes(design) > 0;
  // Both the shader and the colour are set in either case, because a slot can be given another
  // design later and would keep the gray look. Without a recipe the icon's opacity is 100/255,
  // about 0.39.
  hasRecipe ? WidgetExtensions::SetColoredShader(iconTexture.Get())
            : WidgetExtensions::SetGrayscaledShader(iconTexture.Get(), 1);
  iconTexture->color = hasRecipe ? enabledIconColor : disabledIconColor;
}

bool CraftShopRecipeSlot::UpdateSignIcon() const { return CraftGoods::IsCraftable(*itemData->Design); }
