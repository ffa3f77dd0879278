/*
 * Runs a horizontal strip of goods, while subclasses decide what it lists and what a touch does.
 * UpdateList takes the cells from ListItems, links each back to this widget and fills the grid; a
 * touched slot then passes its cell to OnSelectChanged. Mark, ListFoods and Eat are tools for
 * those subclasses. The arrows scroll the strip with a pair of tweens, whose ids also tell whether
 * a turn is still running.
 */
#include "game/ui/screens/masters/ContentSelectWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "schema/design/Stuff.h"

#include <algorithm>
#include <cmath>
#include <utility>

static const engine::Declares<ContentSelectSlot> declaredContentSelectSlot("ContentSelectSlot", [](auto& type) {
  type.Field("icon", &ContentSelectSlot::icon);
  type.Field("count", &ContentSelectSlot::count);
  type.Field("gain", &ContentSelectSlot::gain);
  type.Field("selected", &ContentSelectSlot::selected);
  type.Operation("OnClickSelected", &ContentSelectSlot::OnClickSelected);
});
static const engine::Declares<ContentSelectWidget, PopupBaseType0> declaredContentSelectWidget(
    "ContentSelectWidget", [](auto& type) {
      type.Field("grid", &ContentSelectWidget::grid);
      type.Field("btnLeft", &ContentSelectWidget::btnLeft);
      type.Field("btnRight", &ContentSelectWidget::btnRight);
      type.Field("noTips", &ContentSelectWidget::noTips);
      type.Field("dimsBackground", &ContentSelectWidget::dimsBackground);
      type.Operation("OnClickLeft", &ContentSelectWidget::OnClickLeft);
      type.Operation("OnClickRight", &ContentSelectWidget::OnClickRight);
      type.Operation("OnNavigateBack", &ContentSelectWidget::OnNavigateBack);
    });

void ContentSelectSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<ContentSelectCellData>(cellData);
  if (!data) return;
  icon->texture = ResourceHelper::GetItemIconTextureByName(data->stuff->Name());
  count->text = std::to_string(data->hasCount);
  WidgetExtensions::SetFulfilled(count.Get(), data->hasCount != 0);
  // A gain of 15 is shown as "+15", and goods without a gain leave the label empty.
  gain->text = data->gain > 0 ? "+" + std::to_string(data->gain) : "";
  selected->SetActive(data->selected);
}

void ContentSelectSlot::OnClickSelected() {
  // The local copy keeps the cell alive even if the selection refills the strip and this slot gets
  // other data.
  if (auto cell = data; cell && cell->widget && cell->widget->IsExpanded()) cell->widget->OnSelectChanged(cell);
}

void ContentSelectWidget::Start() { SetupViewTransform(object->At("Child")); }

void ContentSelectWidget::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { Hide(); }, dimsBackground);
  UpdateList(true);
}

void ContentSelectWidget::UpdateList(bool resetsPosition) {
  // The cells are built anew, so a selection kept from before would point to a cell that is no
  // longer in the grid.
  selectedSlotData = nullptr;
  std::vector<Cell> cells = ListItems();
  for (const Cell& cell : cells) cell->widget = this;
  grid->Fill(cells, resetsPosition ? UIReuseGrid::Place::Start : UIReuseGrid::Place::Kept);
  if (noTips) noTips->SetActive(grid->Items().empty());
}

std::vector<ContentSelectWidget::Cell> ContentSelectWidget::ListFoods(
    const std::function<std::int32_t(const Kivra::Blueprint::Stuff&)>& gainOf) {
  const MyAvatarData& player = Me();
  std::vector<Cell> foods;
  for (const auto& store : {player.Stuff, player.Seed}) {
    for (const auto& [id, item] : store->Items) {
      // The order matters: `gainOf` takes a reference, so the design entry must be known to exist
      // first.
      if (!item->StuffRef || item->Count() <= 0 || gainOf(*item->StuffRef) <= 0) continue;
      const Cell& food = foods.emplace_back(std::make_shared<ContentSelectCellData>());
      food->stuff = item->StuffRef;
      food->hasCount = item->Count();
      food->gain = gainOf(*item->StuffRef);
    }
  }
  // The ID settles equal gains, so the order does not depend on which store an item came from.
  // Gains of 5 (ID 9), 5 (ID 2) and 3 (ID 7) are listed as 7, 2, 9.
  std::ranges::sort(foods, {}, [](const Cell& food) { return std::pair(food->gain, food->stuff->ID()); });
  return foods;
}

void ContentSelectWidget::Eat(const Cell& food, std::int32_t room, Core::Action<> send) {
  // With room for 20, a food that gives 20 is sent at once, and one that gives 30 asks first.
  food->gain > room ? MasterScreens::Ask("Master_AddSupplyButOverflowTips", send) : send();
}

void ContentSelectWidget::Mark(const Cell& cell) {
  // The first selection has no predecessor to clear. Marking the same cell twice clears it and
  // then sets it again, so it stays selected. Only the cells concerned are redrawn, not the whole
  // strip.
  if (Cell before = std::exchange(selectedSlotData, cell)) {
    before->selected = false;
    grid->UpdateItem(before->Index);
  }
  cell->selected = true;
  grid->UpdateItem(cell->Index);
}

engine::Panel& ContentSelectWidget::StripPanel() const { return *grid->m_ReuseScrollView->GetPanel(); }
float ContentSelectWidget::StripWidth() const {
  return static_cast<float>(std::ssize(grid->Items()) * grid->m_cellWidth);
}

void ContentSelectWidget::UpdateWidgetState() {
  PopupBaseType0::UpdateWidgetState();
  EnableArrow();
}

void ContentSelectWidget::EnableArrow() {
  constexpr float kSlack = 10;
  // Four items show no arrows, five do.
  bool hasPages = std::ssize(grid->Items()) >= MinCountForArrow;
  btnLeft->SetActive(hasPages);
  btnRight->SetActive(hasPages);
  if (!btnLeft->IsActive()) return;
  float scrolled = StripPanel().ClipOffset().x;
  // The slack lets an arrow go off slightly before the very end. For a strip 1080 wide, the left
  // arrow works from an offset of 10 on, and the right one up to 1080 - 540 - 10 = 530.
  btnLeft->GetComponent<TButtonEnabler>()->enableButton = scrolled >= kSlack;
  btnRight->GetComponent<TButtonEnabler>()->enableButton = scrolled <= StripWidth() - AutoDragX - kSlack;
}

void ContentSelectWidget::OnClickLeft() {
  // A turn started during another would overwrite the tween ids, and the earlier tweens could no
  // longer be cancelled.
  if (!IsTurning()) SetCropPosition(false);
}

void ContentSelectWidget::OnClickRight() {
  if (!IsTurning()) SetCropPosition(true);
}

void ContentSelectWidget::SetCropPosition(bool toTheRight) {
  constexpr float kSeconds = 0.4f;
  // A spring still in motion would pull the strip against the tweens.
  grid->m_ReuseScrollView->DisableSpring();
  float from = StripPanel().ClipOffset().x;
  // The target is kept within the strip. From 300 in a strip 1080 wide, a turn to the right ends
  // at min(540, 840) = 540, and one to the left at max(-240, 0) = 0.
  float to = toTheRight ? std::min(StripWidth() - AutoDragX, std::trunc(from + AutoDragX))
                        : std::max(std::trunc(from - AutoDragX), 0.0f);
  // The panel moves to -x while its clip offset moves to +x. Both tweens need the same duration
  // and easing, or the visible window would drift while the goods scroll through it.
  tweenPosID = engine::Tweens::MoveLocalX(StripPanel().object, -to, kSeconds)
                   .Ease(engine::EaseType::easeInOutQuad)
                   .OnComplete([this] { tweenPosID = 0; })
                   .Id();
  tweenClipID =
      engine::Tweens::Value(object, from, to, kSeconds, [this](float x) { StripPanel().SetClipOffset({x, 0}); })
          .Ease(engine::EaseType::easeInOutQuad)
          .OnComplete([this] { tweenClipID = 0; })
          .Id();
}

void ContentSelectWidget::OnBeginShrink() {
  if (UIManager::Instance().IsTutorialMode()) WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
  // The ids are set to 0 here as well, so that IsTurning does not depend on OnComplete being
  // called for a cancelled tween. Otherwise the arrows could stay blocked when the strip opens
  // again.
  engine::Tweens::Cancel(std::exchange(tweenPosID, 0));
  engine::Tweens::Cancel(std::exchange(tweenClipID, 0));
}
