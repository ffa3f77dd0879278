/*
 * Shared behaviour of the screens that list designs. A tab fixes the design type and a drop-down
 * narrows it to a category; ChangeTab() and SelectCategory() then empty the side panel and call
 * the derived screen's ResetLayout(), which decides the order of the list. A click on a slot comes
 * back through SelectDesignSlot(), which moves the mark and has the derived screen fill the panel.
 * The chosen item, the tab number and the category number are shared by all these steps, so they
 * have to be set before the panel and the list are refreshed.
 */
#include "game/ui/screens/craft/CraftScreen.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/TabConversions.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/avatar/AvatarLookView.h"
#include "game/ui/screens/craft/CraftGoods.h"
#include "game/ui/screens/placing/PropStoreLookView.h"
#include "game/ui/screens/placing/TooltipFurnitureItem.h"
#include "schema/design/Artifact.h"
#include "schema/design/Furniture.h"

using engine::SceneObject;
using Kivra::Blueprint::CraftDesignType;

static const engine::Declares<CraftScreen, PopupBaseType1> declaredCraftScreen("CraftScreen", [](auto& type) {
  type.Field("tabs", &CraftScreen::tabs);
  type.Field("category", &CraftScreen::category);
  type.Field("recipeGrid", &CraftScreen::recipeGrid);
  type.Field("maskObject3D", &CraftScreen::maskObject3D);
  type.Field("maskCharacter3D", &CraftScreen::maskCharacter3D);
  type.Operation("OnClickTab", &CraftScreen::OnClickTab);
  type.Operation("SelectCategory", &CraftScreen::SelectCategory);
  type.Operation("OnClickEmpty", &CraftScreen::OnClickEmpty);
  type.Operation("OnClickClose", &CraftScreen::OnClickClose);
  type.Operation("OnNavigateBack", &CraftScreen::OnClickClose);
});
static const engine::Declares<CraftSlot> declaredCraftSlot("CraftSlot", [](auto& type) {
  type.Field("iconTexture", &CraftSlot::iconTexture);
  type.Operation("OnClickSlot", &CraftSlot::OnClickSlot);
  type.Operation("OnPressItemSlot", &CraftSlot::OnPressItemSlot);
  type.Operation("OnReleaseItemSlot", &CraftSlot::OnReleaseItemSlot);
  // Dragging off a slot counts as releasing it, so the tooltip does not stay behind.
  type.Operation("OnDragOutSlot", &CraftSlot::OnReleaseItemSlot);
});

namespace {

// The position in this array is the tab number, so the order must match the numbers in the names
// of the tab objects. The count of categories includes category 0, for which the icon function is
// not called.
constexpr struct {
  CraftDesignType type;
  const char* texts;
  int categories;
  std::string_view (*icon)(std::int32_t category);
} kCraftTabs[] = {
    {CraftDesignType::Equipment, "AllCategory_Cloth_", CraftScreen::ClothMaxTabs,
     DataHelper::ConvertNumToClothIconName},
    {CraftDesignType::Furniture, "AllCategory_Furniture_", CraftScreen::FurnitureMaxTabs,
     DataHelper::ConvertNumToFurnitureIconName},
    {CraftDesignType::Artifact, "AllCategory_Artifact_", CraftScreen::ArtifactMaxTabs,
     DataHelper::ConvertNumToArtifactIconName},
};

constexpr const char *selectedBG = "Main_ContentBg_InBallo5", *normalBG = "Main_ContentBg_InBallo52";

}  // namespace

void CraftScreen::Start() { SetupViewTransform(object->At("Child")); }

void CraftScreen::OnSetupView() { recipeGrid->InitData(); }

void CraftScreen::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

// ---- Tabs and categories

void CraftScreen::ForgetChoice() {
  selectedDesign = nullptr;
  curCategoryIndex = 0;
}

// Forgets the choice even if the open tab is clicked again, which brings that tab back to category
// 0. ChangeTab() alone would keep the choice in that case.
void CraftScreen::OnClickTab(SceneObject* tab) {
  if (!IsExpanded()) return;
  ForgetChoice();
  dropDownState = false;
  ChangeTab(GUIUtil::NumberOf(*tab));
}

void CraftScreen::ChangeTab(int index) {
  if (index < 0 || index >= std::ssize(kCraftTabs)) return;
  // The old category number belongs to another tab's categories, so it is dropped as soon as the
  // number really changes.
  if (std::exchange(curTabIndex, index) != index) ForgetChoice();
  // ClearLView() and FindDesigns() read the type, so it is set before the panel and the list are
  // refreshed.
  selectedDesignType = kCraftTabs[index].type;
  GUIUtil::MarkChosen(*tabs, index);
  ClearLView();
  UpdateCategory();
  ResetLayout();
}

// Category 0 takes the tab's title, and the texts of the others count from zero. On the clothes
// tab, number 0 gives AllCategory_Cloth_Title and number 2 gives AllCategory_Cloth_1.
std::string CraftScreen::FindCategotyText(int number) const {
  return BlueprintStorage::Instance().GetUIString(kCraftTabs[curTabIndex].texts +
                                                  (number == 0 ? "Title" : std::to_string(number - 1)));
}

void CraftScreen::UpdateCategory() {
  const auto& tab = kCraftTabs[curTabIndex];
  category->At("DropDown/EmptyBG")->SetActive(dropDownState);
  auto* grid = category->At<engine::Grid>("DropDown/Grid");
  for (SceneObject* entry : grid->object->Children()) {
    int number = GUIUtil::NumberOf(*entry);
    bool isCurrent = number == curCategoryIndex;
    // While closed, the current entry alone stays visible and serves as the head of the drop-down.
    // While open, a tab shows as many entries as it has categories: numbers 0 to 3 for clothes, 0
    // to 6 for furniture.
    entry->SetActive(dropDownState ? number < tab.categories : isCurrent);
    if (!entry->IsActiveSelf()) continue;
    entry->At("Icon")->SetActive(number > 0);
    if (number > 0) entry->At<engine::Sprite>("Icon")->spriteName = std::string(tab.icon(number));
    entry->At<engine::Sprite>("BG")->spriteName = isCurrent ? selectedBG : normalBG;
    entry->At<engine::Label>("Text")->text = FindCategotyText(number);
  }
  // Entries were switched on or off above, so the grid has to place the remaining ones again.
  grid->Reposition();
}

// The same entries are the closed head and the open choices, so every accepted click flips the
// drop-down. Clicking the head opens it without touching the list; clicking another entry while it
// is open changes the category and closes it.
void CraftScreen::SelectCategory(SceneObject* entry) {
  if (!IsExpanded()) return;
  if (int number = GUIUtil::NumberOf(*entry); number != curCategoryIndex) {
    selectedDesign = nullptr;
    curCategoryIndex = number;
    ClearLView();
    ResetLayout();
  }
  dropDownState = !dropDownState;
  UpdateCategory();
}

void CraftScreen::OnClickEmpty() {
  dropDownState = false;
  UpdateCategory();
}

// ---- The list

CraftScreen::DesignList CraftScreen::FindDesigns() const {
  DesignList designs;
  for (const auto& [id, design] : Designs().CraftDesign->Records()) {
    if (design->Type() == selectedDesignType && CraftGoods::IsInCategory(*design, curCategoryIndex))
      designs.push_back(design);
  }
  return designs;
}

void CraftScreen::FillList(const DesignList& designs) {
  // The model belongs to the earlier choice, so it goes away before the list is replaced.
  StopLooks();
  std::vector<std::shared_ptr<CraftShopItemData>> recipes;
  // Index becomes the position in this very list, which is what ItemAt() expects. The items are
  // new and unmarked, so the caller has to mark the chosen one again.
  for (int index = 0; const auto& design : designs)
    recipes.push_back(std::make_shared<CraftShopItemData>(index++, design, false));
  recipeGrid->Fill(recipes);
}

std::shared_ptr<CraftShopItemData> CraftScreen::ItemAt(int index) const {
  // Checks the upper end alone, so the index must not be negative. The cast relies on FillList()
  // putting nothing but CraftShopItemData into the grid.
  if (index >= std::ssize(recipeGrid->Items())) return nullptr;
  return std::static_pointer_cast<CraftShopItemData>(recipeGrid->GetItem(index));
}

void CraftScreen::SelectDesignSlot(std::shared_ptr<CraftShopItemData> item) {
  // The old item is looked up by its position because FillList() makes new items, and
  // selectedDesign may still point to one from an earlier list. Unmarking comes before marking, so
  // choosing the same item twice leaves it marked.
  if (auto old = selectedDesign ? ItemAt(selectedDesign->Index) : nullptr) old->Selected = false;
  selectedDesign = std::move(item);
  selectedDesign->Selected = true;
  recipeGrid->UpdateAll();
  UpdateLView();
}

// ---- The product as a model

void CraftScreen::ClearLView() {
  maskCharacter3D->object->Parent()->SetActive(selectedDesignType == CraftDesignType::Equipment);
  maskObject3D->object->Parent()->SetActive(selectedDesignType != CraftDesignType::Equipment);
}

// Stops both views whatever the current type is, because ChangeTab() has already changed the type
// when the old model is still on show. Clearing the textures keeps the last picture from staying
// in the panel.
void CraftScreen::StopLooks() {
  maskCharacter3D->object->Parent()->GetComponent<AvatarLookView>()->HideAppearence();
  maskObject3D->object->Parent()->GetComponent<PropStoreLookView>()->HidePropView();
  maskCharacter3D->texture = maskObject3D->texture = nullptr;
}

// Needs a chosen design. The earlier look is stopped first, since the new product may need the
// other view.
void CraftScreen::Update3DLook() {
  StopLooks();
  const Kivra::Blueprint::CraftDesign& design = *selectedDesign->Design;
  if (CraftGoods::IsClothes(design)) {
    auto* mirror = maskCharacter3D->object->Parent()->GetComponent<AvatarLookView>();
    // The product is put on a separate appearance filled from the player's, so trying it on does
    // not replace the equipment in Me().Appearence.
    mirror->avatarAppearence = std::make_shared<CharacterAppearenceData>();
    mirror->avatarAppearence->CopyFrom(*Me().Appearence);
    mirror->avatarAppearence->SetEquipment(design.Product());
    mirror->ShowAppearence(true, AvatarViewportSize);
    maskCharacter3D->texture = UIManager::Instance().characterViewRT;
    return;
  }
  const BlueprintTables& tables = Designs();
  auto* stage = maskObject3D->object->Parent()->GetComponent<PropStoreLookView>();
  if (design.Type() == CraftDesignType::Furniture) {
    stage->ShowFurnitureView(tables.Furniture->Item(design.Product()));
  } else {
    stage->blockDragMode = false;  // a wallpaper that was shown before may have set this
    stage->ShowPropView(tables.Artifact->Item(design.Product()), false);
  }
  maskObject3D->texture = UIManager::Instance().propStoreViewRT;
}

// ---- A design in the list

void CraftSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  itemData = std::dynamic_pointer_cast<CraftShopItemData>(cellData);
  // Data of another kind leaves itemData null, and the click and press handlers then do nothing.
  if (!itemData) return;
  iconTexture->texture = CraftGoods::Icon(*itemData->Design, itemData->Design->Product());
  // Comes last, because the derived slots read itemData here.
  UpdateView();
}

void CraftSlot::OnClickSlot() {
  auto* screen = GetComponentInParent<CraftScreen>();
  if (itemData && screen && screen->IsExpanded()) screen->SelectDesignSlot(itemData);
}

void CraftSlot::OnPressItemSlot() {
  if (!itemData) return;
  const Kivra::Blueprint::CraftDesign& design = *itemData->Design;
  WidgetManager& widgets = WidgetManager::Instance();
  if (design.Type() != CraftDesignType::Furniture) {
    if (auto* tooltip = widgets.Show<TooltipMessage>())
      tooltip->UpdateViewByText(CraftGoods::ProductName(design), object, 2);
  } else if (auto* tooltip = widgets.Show<TooltipFurnitureItem>()) {
    tooltip->UpdateView(design.Product(), object);
    // The tooltip is first put on the slot in world space and then raised by 250 in its own local
    // units. The other way round, SetPosition() would undo the shift.
    tooltip->object->SetPosition(object->Position());
    tooltip->object->SetLocalPosition(tooltip->object->LocalPosition() + engine::Vector3{0, 250, 0});
  }
}

// Hides both kinds without asking which was shown, so it does not depend on itemData, which may
// have changed since the press.
void CraftSlot::OnReleaseItemSlot() {
  WidgetManager::Instance().Hide(TooltipMessage::kID);
  WidgetManager::Instance().Hide(TooltipFurnitureItem::kID);
}
