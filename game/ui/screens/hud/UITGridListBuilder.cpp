/*
 * Takes over the icons of an existing grid once, in the constructor, and later spreads them over
 * rows that are copied from a template grid. Build only schedules the work, and Deal does it: it
 * orders the icons, moves them into the rows and then lays out the rows before the list that holds
 * them. Rows are created on first need and reused by later deals.
 */
#include "game/ui/screens/hud/UITGridListBuilder.h"

#include "engine/reactive/Scheduler.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Grid.h"
#include "game/foundation/Debug.h"

#include <algorithm>

namespace land {

static constexpr int kIconsPerLine[] = {3, 7};

bool UITGridListBuilder::IconInfo::ActiveSelf() const { return IconTransform && IconTransform->IsActiveSelf(); }

void UITGridListBuilder::IconInfo::SetParent(engine::SceneObject* parent) const {
  IconTransform->SetParent(parent, false);
  IconTransform->SetSiblingIndex(parent->ChildCount() - 1);
}

UITGridListBuilder::UITGridListBuilder(engine::Ref<engine::Grid> targetBaseUIGrid, const engine::Grid* initUIGrid,
                                       engine::Ref<engine::Grid> tGridList)
    : targetBaseUIGrid(targetBaseUIGrid), tGridList(tGridList) {
  if (!initUIGrid) {
    DCon::LogWarning("initUIGrid is null. No icons will be copied.");
    return;
  }
  for (int place = 0; engine::SceneObject * icon : initUIGrid->object->Children()) {
    iconTransformList.push_back({icon, place++});
  }
}

void UITGridListBuilder::Build() {
  pendingBuild_.Clear();
  engine::reactive::When(nullptr, [this] { Deal(); }).EndWith(pendingBuild_);
}

void UITGridListBuilder::Deal() {
  if (!tGridList) return;
  auto icons = iconTransformList;
  std::erase_if(icons, [](auto& icon) { return !icon.IconTransform; });
  // Active icons go first and so fill the short row. With icons 0 to 4 and 1 hidden, the order is
  // 0, 2, 3, 4, 1, which gives the rows 0, 2, 3 and, after sorting, 1, 4.
  std::ranges::stable_partition(icons, &IconInfo::ActiveSelf);
  // Hidden icons keep their places within a row, too, because they may be shown before the next distribution.
  auto secondRow = std::ranges::next(icons.begin(), kIconsPerLine[0], icons.end());
  std::ranges::sort(icons.begin(), secondRow, {}, &IconInfo::SortIndex);
  std::ranges::sort(secondRow, icons.end(), {}, &IconInfo::SortIndex);
  // SetParent appends, so the sorted order becomes the child order. Row 0 is requested before row
  // 1, which Row relies on, since it can add only the next index.
  for (auto icon = icons.begin(); icon != icons.end(); ++icon) icon->SetParent(Row(icon < secondRow ? 0 : 1).object);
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
