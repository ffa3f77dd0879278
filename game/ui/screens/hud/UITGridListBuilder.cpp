#include "game/ui/screens/hud/UITGridListBuilder.h"

#include "engine/reactive/Scheduler.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Grid.h"
#include "game/foundation/Debug.h"

#include <algorithm>

namespace land {

static constexpr int kIconsPerLine[] = {3, 7};

UITGridListBuilder::UITGridListBuilder(engine::Ref<engine::Grid> targetBaseUIGrid, const engine::Grid* initUIGrid,
                                       engine::Ref<engine::Grid> tGridList)
    : targetBaseUIGrid(targetBaseUIGrid), tGridList(tGridList) {
  if (!initUIGrid) {
    DCon::LogWarning("initUIGrid is null. No icons will be copied.");
    return;
  }
  for (engine::SceneObject* icon : initUIGrid->object->Children()) iconTransformList.emplace_back(icon);
}

void UITGridListBuilder::Build() {
  pendingBuild.Clear();
  engine::reactive::When(nullptr, [this] { Deal(); }).EndWith(pendingBuild);
}

void UITGridListBuilder::Deal() {
  if (!tGridList) return;
  auto icons = iconTransformList;
  std::erase_if(icons, [](auto& icon) { return !icon; });
  std::ranges::stable_partition(icons, [](auto& icon) { return icon->IsActiveSelf(); });
  for (int place = 0; auto& icon : icons) {
    engine::SceneObject* row = Row(place++ < kIconsPerLine[0] ? 0 : 1).object;
    icon->SetParent(row, false);
    icon->SetSiblingIndex(row->ChildCount() - 1);
  }
  for (auto& row : uiGridList) row->Reposition();
  tGridList->maxPerLine = static_cast<int>(uiGridList.size());
  tGridList->Reposition();
}

engine::Grid& UITGridListBuilder::Row(std::size_t index) {
  if (index == uiGridList.size()) {
    auto* row =
        engine::SceneObject::Instantiate(*targetBaseUIGrid->object, tGridList->object)->GetComponent<engine::Grid>();
    row->maxPerLine = kIconsPerLine[index];
    uiGridList.emplace_back(row);
  }
  return *uiGridList[index].Get();
}

}  // namespace land
