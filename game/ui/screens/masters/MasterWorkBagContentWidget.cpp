/*
 * Fills a grid with the goods in one master's bag and collects the chosen ones or all.
 * UpdateView() builds a cell for each kind of item; a slot draws its cell, switches the cell's
 * `selected` flag on a tap and tells the widget, which then enables or disables the button. The
 * actual request goes through MasterWorkBagWidget::Collect(), and this popup hides when that
 * succeeds.
 */
#include "game/ui/screens/masters/MasterWorkBagContentWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/people/MasterData.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/masters/MasterWorkBagWidget.h"

static const engine::Declares<MasterWorkBagContentWidget, PopupBaseType1> declaredMasterWorkBagContentWidget(
    "MasterWorkBagContentWidget", [](auto& type) {
      type.Field("grid", &MasterWorkBagContentWidget::grid);
      type.Field("btnGet", &MasterWorkBagContentWidget::btnGet);
      type.Operation("OnClickGet", &MasterWorkBagContentWidget::OnClickGet);
      type.Operation("OnClickGetAll", &MasterWorkBagContentWidget::OnClickGetAll);
      type.Operation("OnClickClose", &MasterWorkBagContentWidget::OnClickClose);
      type.Operation("OnNavigateBack", &MasterWorkBagContentWidget::OnClickClose);
    });
static const engine::Declares<MasterWorkBagContentSlot> declaredMasterWorkBagContentSlot(
    "MasterWorkBagContentSlot", [](auto& type) {
      type.Field("icon", &MasterWorkBagContentSlot::icon);
      type.Field("count", &MasterWorkBagContentSlot::count);
      type.Field("selected", &MasterWorkBagContentSlot::selected);
      type.Operation("OnClickSelected", &MasterWorkBagContentSlot::OnClickSelected);
    });

void MasterWorkBagContentWidget::Start() {
  SetupViewTransform(object->At("Child"));
  MasterScreens::Masters().ListChangedAt.Skip(1).Subscribe([this] { UpdateView(); }).EndWith(this);
}

void MasterWorkBagContentWidget::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  UpdateView();
}

void MasterWorkBagContentWidget::UpdateView() {
  std::vector<std::shared_ptr<MasterWorkBagContentSlotCellData>> cells;
  // Takes the current record, so that the grid shows the present bag after a change of the list.
  // If the master is gone, an empty bag of the same type takes its place below and the grid
  // becomes empty.
  master = MasterScreens::Current(master);
  for (auto [item, count] : master ? master->WorkBag() : decltype(master->WorkBag())()) {
    // The reference points to the cell itself and not into the vector, so it stays valid when the
    // vector grows.
    auto& cell = *cells.emplace_back(std::make_shared<MasterWorkBagContentSlotCellData>());
    cell.itemId = item;
    cell.hasCount = count;
    cell.widget = this;
  }
  grid->Fill(cells);
  // The new cells are all unselected, so filling the grid drops the player's choice and the button
  // must follow.
  UpdateButtonState();
}

std::vector<std::int32_t> MasterWorkBagContentWidget::ChosenItems() const {
  std::vector<std::int32_t> items;
  // The flags in the cells are the only record of the choice; there is no second list to keep in
  // step.
  grid->ForEachItem<MasterWorkBagContentSlotCellData>([&](auto* cell) {
    if (cell->selected) items.push_back(cell->itemId);
  });
  return items;
}

void MasterWorkBagContentWidget::UpdateButtonState() { btnGet->enableButton = !ChosenItems().empty(); }

void MasterWorkBagContentWidget::OnClickGet() {
  // The check for an empty choice matters: Collect() takes an empty list to mean everything in the
  // bag.
  if (auto items = ChosenItems(); !items.empty()) Collect(items);
}

void MasterWorkBagContentWidget::Collect(const std::vector<std::int32_t>& items) {
  auto owner = MasterScreens::Current(master);
  // Looks the master up once more. If the player no longer has it, there is nothing to collect and
  // the popup closes.
  owner ? MasterWorkBagWidget::Collect({owner}, items, object, [this] { Hide(); }) : Hide();
}

void MasterWorkBagContentSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<MasterWorkBagContentSlotCellData>(cellData);
  if (data) UpdateSlot();
}

void MasterWorkBagContentSlot::UpdateSlot() {
  icon->texture = ResourceHelper::GetStuffIconTextureById(data->itemId);
  count->text = std::to_string(data->hasCount);
  selected->SetActive(data->selected);
}

void MasterWorkBagContentSlot::OnClickSelected() {
  if (!data) return;
  // The flag is stored in the cell data and not in the slot, because a slot can be given another
  // cell. UpdateData() then draws the right mark again.
  data->selected = !data->selected;
  UpdateSlot();
  if (data->widget) data->widget->OnSelected();
}
