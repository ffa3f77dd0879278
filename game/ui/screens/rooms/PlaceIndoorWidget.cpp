/*
 * Shows the player's stored furniture in a scrolling list that is filtered by tab. Opening reads
 * the remembered tab, fills the list and subscribes to changes of the room; closing stores the tab
 * and the scroll position again. Changes of tab and of furniture both go through ResetLayout,
 * which rebuilds the whole list and then restores the scroll position. What should survive a
 * rebuild must therefore be saved before it.
 */
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/placing/CatalogueScroll.h"
#include "game/ui/screens/rooms/PlaceIndoorSlot.h"
#include "game/ui/screens/shared/ShortSlide.h"
#include "schema/design/Furniture.h"

static const engine::Declares<PlaceIndoorWidget, PopupBaseSlideV> declaredPlaceIndoorWidget(
    "PlaceIndoorWidget", [](auto& type) {
      type.Field("uiGrid", &PlaceIndoorWidget::uiGrid);
      type.Operation("ChangeTab", &PlaceIndoorWidget::ChangeTab);
      type.Operation("OnClickClose", &PlaceIndoorWidget::OnClickClose);
      type.Operation("OnNavigateBack", &PlaceIndoorWidget::OnClickClose);
    });

static bool IsOnFurnitureTab(const StorageFurnitureItemData& item, int tab) {
  using enum Kivra::Blueprint::FurnitureType;
  // The order must match the Tab constants of the class, as the tab number is the index here.
  constexpr Kivra::Blueprint::FurnitureType kTabs[] = {Furniture, Wallpaper, Linoleum, Partition};
  // Furniture with a count of 0 is left out, but coverings and partitions stay in the list even at
  // 0.
  if (!item.FurnitureRef || (item.FurnitureRef->Type() == Furniture && item.Count == 0)) return false;
  // Tab 2 lets through Linoleum alone, whereas a number outside the table, such as -1 or 4, lets
  // through every type.
  return tab < 0 || tab >= std::ssize(kTabs) || item.FurnitureRef->Type() == kTabs[tab];
}

void PlaceIndoorWidget::Awake() {
  constexpr float kMargin = 40;
  float notches = std::abs(GUIUtil::GetPixelOffsetOfSafeArea(object, TAnchor::Side::Left).x) +
                  std::abs(GUIUtil::GetPixelOffsetOfSafeArea(object, TAnchor::Side::Right).x);
  auto* views = object->At<engine::Panel>("Child/Views");
  // The margin and the insets on both sides come off the full width: 1280 with insets of 44 and 0
  // leaves 1196.
  float width = static_cast<float>(WidgetManager::Instance().GetWidth()) - kMargin - notches;
  views->clipSize = {width, views->clipSize->y};
  SetupViewTransform(object->At("Child"));
}

void PlaceIndoorWidget::OnSetupViewTransform() { UseShortSlide(*this); }

void PlaceIndoorWidget::OnUpdateView() {
  currentTabIndex = UIManager::Instance().GetTabIndex(UITabs::Furniture);
  ResetLayout();
  const auto& furniture = *Me().Furniture;
  // The first notification is skipped because ResetLayout has just filled the list.
  furniture.RoomChangedAt.Skip(1).Subscribe([this] { ApplyFurnitureChanged(); }).EndWith(whileShown);
}

void PlaceIndoorWidget::OnBeginExpand() { SoundManager::Instance().PlayUI(-1, "2D-HudMenu-SlideUp", 0.3f, false); }

void PlaceIndoorWidget::OnBeginShrink() {
  SoundManager::Instance().PlayUI(-1, "2D-HudMenu-SlideDown", 0.5f, false);
  // Saves the tab and the scroll position now and not when the catalogue has closed, because it may be opened again
  // while it slides down.
  UIManager::Instance().SetTabIndex(UITabs::Furniture, currentTabIndex);
  CatalogueScroll::Save(*uiGrid);
  SetDirtyView();
}

void PlaceIndoorWidget::ResetLayout() {
  GUIUtil::MarkChosen(*object->At("Child/Tabs"), currentTabIndex);
  // Without this the items of the previous tab would stay in front of the new ones.
  uiGrid->EmptyList();
  for (const auto& [refID, item] : Me().Furniture->Items) {
    if (!IsOnFurnitureTab(*item, currentTabIndex)) continue;
    // The size before adding serves as the index, so the cells count 0, 1, 2 without gaps even
    // where items were filtered out.
    uiGrid->AddItem(std::make_shared<FurnitureCellData>(static_cast<int>(uiGrid->items.size()), item), false);
  }
  object->At("Child/Empty")->SetActive(uiGrid->items.empty());
  // Has to come last, because a position can be restored only once the list has its items again.
  CatalogueScroll::Restore(*uiGrid);
}

void PlaceIndoorWidget::ChangeTab(engine::Component* button) { ChangeTabIndex(GUIUtil::NumberOf(*button->object)); }

void PlaceIndoorWidget::ChangeTabIndex(int tab) {
  currentTabIndex = tab;
  // The offset belongs to the tab that is being left, so it is cleared before ResetLayout restores
  // a scroll position.
  UIManager::Instance().SetPanelOffset({});
  ResetLayout();
}

void PlaceIndoorWidget::ApplyFurnitureChanged() {
  // ResetLayout empties the grid, so the position must be saved first.
  CatalogueScroll::Save(*uiGrid);
  ResetLayout();
}

engine::SceneObject* PlaceIndoorWidget::FindSlot(std::int32_t refId) const {
  return uiGrid->Reveal<FurnitureCellData>(
      [refId](const FurnitureCellData& card) { return card.Data->RefID == refId; });
}

// Closes by way of the UI state instead of hiding the widget itself, so the placing mode ends
// along with it.
void PlaceIndoorWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
