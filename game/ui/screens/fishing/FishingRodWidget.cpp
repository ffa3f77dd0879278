/*
 * Builds a paged row of float buttons for the object that the player has selected. An update
 * collects the usable floats and the nearest locked ones, works out the pages, and replaces the
 * buttons with those of the current page. Each button carries an action bound to the selected
 * target, so the target must be read before the buttons are made. Turning a page goes through the
 * same update, so the level and the stock are read afresh.
 */
#include "game/ui/screens/fishing/FishingRodWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/fishing/WaterActionFishingFloatThrowDrag.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Fish.h"
#include "schema/design/Stuff.h"

#include <algorithm>

static const engine::Declares<FishingRodWidget, PopupBaseType0> declaredFishingRodWidget(
    "FishingRodWidget", [](auto& type) {
      type.Operation("OnNextPage", &FishingRodWidget::OnNextPage);
      type.Operation("OnPrevPage", &FishingRodWidget::OnPrevPage);
      type.Operation("OnClickClose", &FishingRodWidget::OnClickClose);
      type.Operation("OnNavigateBack", &FishingRodWidget::OnNavigateBack);
    });

void FishingRodWidget::Awake() {
  buttons = object->At("Child/Buttons");
  SetupViewTransform(object->At("Child"));
}

void FishingRodWidget::OnDestroy() { WidgetManager::Instance().Hide("Touch Arrow Surface Widget"); }

void FishingRodWidget::UpdateDataSource() {
  auto& tables = Designs();
  std::int32_t level = Me().Level;
  target = GetComponent<TFollowObject>()->Target();
  fishingFloatStuffs.clear();
  // Holds the locked floats with the lowest level limit met so far. At level 10, limits of 15, 12
  // and 12 first store the 15, then drop it for the first 12 and add the second.
  decltype(fishingFloatStuffs) next;
  for (const auto& [id, row] : tables.FishingFloat->Records()) {
    auto stuff = tables.Stuff->Item(id);
    if (!stuff) continue;
    if (level >= stuff->LevLimit()) {
      fishingFloatStuffs.push_back(stuff);
      continue;
    }
    if (!next.empty() && stuff->LevLimit() < next[0]->LevLimit()) next.clear();
    if (next.empty() || stuff->LevLimit() == next[0]->LevLimit()) next.push_back(stuff);
  }
  fishingFloatStuffs.insert(fishingFloatStuffs.end(), next.begin(), next.end());
  // The locked floats were appended last, so reversing puts them at the front of the first page,
  // followed by the usable ones in reverse table order.
  std::ranges::reverse(fishingFloatStuffs);
  // Rounds up: 7 floats give (7 + 5) / 6 = 2 pages. An empty list still counts as one page, which
  // keeps currentPage from becoming -1 in the next line.
  totalPage = std::max((static_cast<int>(fishingFloatStuffs.size()) + MaxSlotPerPage - 1) / MaxSlotPerPage, 1);
  currentPage = std::min(currentPage, totalPage - 1);
}

void FishingRodWidget::OnUpdateView() {
  UpdateDataSource();
  // The old buttons go at once, so that the grid below arranges just the new ones.
  for (engine::SceneObject* button : buttons->Children()) button->DestroyNow();
  int count = static_cast<int>(fishingFloatStuffs.size()), first = currentPage * MaxSlotPerPage;
  for (int i = first; i < std::min(count, first + MaxSlotPerPage); i++) AddButton(*fishingFloatStuffs[i]);
  object->At("Child/Next")->SetActive(currentPage < totalPage - 1);
  object->At("Child/Prev")->SetActive(currentPage != 0);
  buttons->GetComponent<engine::Grid>()->Reposition();
  object->At<engine::Sprite>("Child/Background")->SetWidth(150.f * static_cast<float>(std::max(count, 3)));
}

void FishingRodWidget::AddButton(const Kivra::Blueprint::Stuff& stuff) {
  auto original = WidgetManager::Instance().GetPrefab("Storage Item Choose Button");
  engine::SceneObject* made = engine::SceneObject::Instantiate(original->Root(), buttons.Get());
  made->SetName(std::to_string(stuff.ID()));
  std::int64_t owned = Me().Stuff->FindItemByRefID(stuff.ID());
  // The target may be gone, in which case the action gets a null identity.
  InputTarget spot{.target = target, .identity = target ? target->GetComponent<Identity>() : nullptr};
  auto* button = made->GetComponent<StorageItemChooseButton>();
  button->action = std::make_shared<WaterActionFishingFloatThrowDrag>(spot, stuff.ID());
  button->SetupQty1(stuff, owned);
  // A float that the player does not own stays visible, but its button is disabled.
  made->GetComponent<TButtonEnabler>()->enableButton = owned > 0;
}

void FishingRodWidget::TurnTo(int page) {
  // The next and previous handlers pass their page unchecked, so the range is enforced here. On
  // page 0 of 2, going back asks for -1 and is ignored.
  if (!IsExpanded() || page < 0 || page >= totalPage) return;
  currentPage = page;
  OnUpdateView();
}

void FishingRodWidget::OnClickClose() {
  if (IsExpanded()) Shrink();
}

void FishingRodWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }
