/*
 * Builds the list of goods a pet can fetch and keeps one of them selected. InitItem() filters the
 * designs and finds the earlier choice again, then UpdateStuffView() turns the result into cells
 * for the grid. A click on a slot goes back to the widget, which moves the mark in the existing
 * cells. Collecting passes the chosen item and the pet to UIStatePetItemCollect.
 */
#include "game/ui/screens/pets/PetItemCollectWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/work/UIStatePetItemCollect.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "schema/design/Stuff.h"

static const engine::Declares<PetItemCollectSlot> declaredPetItemCollectSlot("PetItemCollectSlot", [](auto& type) {
  type.Field("iconTexture", &PetItemCollectSlot::iconTexture);
  type.Operation("OnClickItemSlot", &PetItemCollectSlot::OnClickItemSlot);
});

static const engine::Declares<PetItemCollectWidget, PopupBaseType1> declaredPetItemCollectWidget(
    "PetItemCollectWidget", [](auto& type) {
      type.Field("uiGrid", &PetItemCollectWidget::uiGrid);
      type.Operation("OnClickCollect", &PetItemCollectWidget::OnClickCollect);
      type.Operation("OnClose", &PetItemCollectWidget::OnClose);
      type.Operation("OnNavigateBack", &PetItemCollectWidget::OnClose);
    });

void PetItemCollectSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Cell data of another type becomes null, which UpdateView() and OnClickItemSlot() both check
  // for.
  data = std::dynamic_pointer_cast<PetCollectItemCellData>(cellData);
  UpdateView();
}

void PetItemCollectSlot::UpdateView() {
  if (!data) return;
  object->At("Child/Select")->SetActive(data->IsSelected);
  iconTexture->texture = ResourceHelper::GetItemIconTextureByName(data->TextureName);
  object->At<engine::Label>("Child/Count")->text = NumberExtensions::ToNumberString(data->Count);
}

void PetItemCollectSlot::OnClickItemSlot() {
  WidgetManager& widgets = WidgetManager::Instance();
  // The widget is only fetched while it is active, and a click on the selected slot has nothing to
  // change.
  if (!data || data->IsSelected || !widgets.IsActive(PetItemCollectWidget::kID)) return;
  widgets.Get<PetItemCollectWidget>()->UpdateSelectItem(data->Index, data->RefID);
}

void PetItemCollectWidget::Start() { SetupViewTransform(object->At("Child")); }

void PetItemCollectWidget::OnUpdateView() {
  InitItem();
  UpdateStuffView();
}

// Lists the goods anew whenever the screen is shown, because the player may have reached another level.
void PetItemCollectWidget::InitItem() {
  stuffList.clear();
  for (const auto& [id, stuff] : Designs().Stuff->Records()) {
    if (stuff->PetItemCollect() && stuff->LevLimit() <= Me().Level) stuffList.push_back(stuff);
  }
  // The position can shift when the list grows, so the choice is found by ID. With 7 chosen, a
  // list of 3, 5, 7 gives index 2; if 7 is absent, the first item is selected.
  auto last = std::ranges::find(stuffList, selectRefID, &Kivra::Blueprint::Stuff::ID);
  selectIndex = last == stuffList.end() ? 0 : static_cast<int>(last - stuffList.begin());
}

void PetItemCollectWidget::UpdateStuffView() {
  using Kivra::Blueprint::StuffType;
  const MyAvatarData& player = Me();
  std::vector<std::shared_ptr<PetCollectItemCellData>> cells;
  for (int index = 0; const auto& stuff : stuffList) {
    auto cell = std::make_shared<PetCollectItemCellData>();
    cell->Index = index++;
    cell->RefID = stuff->ID();
    cell->IsSelected = cell->Index == selectIndex;
    cell->TextureName = stuff->Name();
    // Barn and silo goods are counted in different stores. Goods of another type keep the count of
    // 0.
    if (stuff->Type() == StuffType::Barn) cell->Count = player.Stuff->FindItemByRefID(stuff->ID());
    if (stuff->Type() == StuffType::Silo) cell->Count = player.Seed->FindItemByRefID(stuff->ID());
    // Brings the ID back in line with the index after InitItem() has fallen back to the first
    // item.
    if (cell->IsSelected) selectRefID = stuff->ID();
    cells.push_back(cell);
  }
  uiGrid->Fill(cells);
}

void PetItemCollectWidget::UpdateSelectItem(int index, std::int32_t refID) {
  selectIndex = index;
  selectRefID = refID;
  // Changes the marks in the cells already in the grid, so the list need not be built again;
  // UpdateAll() then makes the slots show them.
  uiGrid->ForEachItem<PetCollectItemCellData>(
      [=](PetCollectItemCellData* cell) { cell->IsSelected = cell->RefID == refID; });
  uiGrid->UpdateAll();
}

void PetItemCollectWidget::OnClickCollect() {
  // An ID of 0 means that nothing has been chosen yet.
  if (selectRefID == 0 || !IsExpanded()) return;
  UIManager::Instance().ChangeState(std::make_shared<UIStatePetItemCollect>(selectRefID, PetID));
}
