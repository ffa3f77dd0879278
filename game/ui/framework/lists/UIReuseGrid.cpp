/*
 * Shows a long list or grid with just enough cells to cover the view, and binds them to other
 * items as it scrolls. InitData creates the cells; the methods that change items end in UpdateAll,
 * which sets the bounds, counts the lines needed and lets Validate bind and place the cells.
 * LateUpdate calls Validate too when the scroll view has moved. CellDataIndex records which item a
 * cell was bound to, with -1 for none, so that scrolling updates only the cells whose item
 * changes.
 */
#include "game/ui/framework/lists/UIReuseGrid.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/lists/ListFrame.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/world/helpers/GOHelper.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

static const engine::Declares<UIReuseGrid> declaredUIReuseGrid("UIReuseGrid", [](auto& type) {
  type.Field("m_ReuseScrollView", &UIReuseGrid::m_ReuseScrollView);
  type.Field("m_ScrollViewPrefab", &UIReuseGrid::m_ScrollViewPrefab);
  type.Field("m_cellWidth", &UIReuseGrid::m_cellWidth);
  type.Field("m_cellHeight", &UIReuseGrid::m_cellHeight);
  type.Field("m_InitCreateData", &UIReuseGrid::m_InitCreateData);
  type.Field("m_Column", &UIReuseGrid::m_Column);
  type.Field("cellPivot", &UIReuseGrid::cellPivot);
});

void UIReuseGrid::Awake() {
  if (!m_ReuseScrollView) {
    DCon::LogError("m_ReuseScrollView == null");
    return;
  }
  using Movement = engine::ScrollView::Movement;
  if (m_ReuseScrollView->movement != Movement::Horizontal && m_ReuseScrollView->movement != Movement::Vertical) {
    DCon::LogError("Check... m_ReuseScrollView.movement");
    return;
  }
  // If no cells are created here, the first Fill creates them through EmptyList.
  if (m_cellWidth != 0 && m_InitCreateData) InitData();
}

bool UIReuseGrid::IsVertical() const { return m_ReuseScrollView->movement == engine::ScrollView::Movement::Vertical; }

float UIReuseGrid::ViewLength() const {
  Vector2 size = m_ReuseScrollView->GetPanel()->Size();
  return IsVertical() ? size.y : size.x;
}

// The raw position grows when a vertical list is scrolled forward and falls when a horizontal one
// is. Validate therefore negates the latter.
float UIReuseGrid::Scrolled() const {
  const Vector3& place = m_ReuseScrollView->object->LocalPosition();
  return IsVertical() ? place.y : place.x;
}

// ---- The list's cells

void UIReuseGrid::InitData(Func function) {
  if (IsInit()) return;
  if (!m_ReuseScrollView) m_ReuseScrollView = GetComponentInParent<UIReuseScrollView>(true);
  if (!m_ReuseScrollView || CellLength() <= 0) {
    throw std::runtime_error(object->Name() + ": a list needs a scroll view and the size of its cells");
  }
  // The frame has to set the view's size first, because Reposition counts the lines from it. A
  // frame that belongs to another list is left alone.
  if (auto* frame = GetComponentInParent<ListFrame>(true); frame && frame->rows == this) frame->Arrange();
  // The function is kept only while the cells are created here. Lines that Reposition adds later
  // come from m_ScrollViewPrefab.
  create_fn = std::move(function);
  Reposition();
  CreateListItem();
  create_fn = nullptr;
}

void UIReuseGrid::Reposition() {
  maxViewCellLines = static_cast<int>(std::ceil(ViewLength() / static_cast<float>(CellLength()))) + 1;
  if (!IsInit()) return;
  if (m_ScrollViewPrefab) {
    CreateListItem();  // the view may have become longer
  } else {
    // Without a template no cells can be added, so the number is limited to the lines that exist.
    // Otherwise Validate would reach past the end of viewCells.
    maxViewCellLines = std::min(maxViewCellLines, static_cast<int>(viewCells.size()) / Columns());
  }
}

void UIReuseGrid::CreateListItem() {
  for (int line = static_cast<int>(viewCells.size()) / Columns(); line < maxViewCellLines; line++) {
    for (int column = 0; column < Columns(); column++) viewCells.push_back(CreateCell(line, column));
  }
  viewCellVisibles.resize(viewCells.size());
}

UIReuseScrollViewCell* UIReuseGrid::CreateCell(int line, int column) {
  SceneObject* made = create_fn            ? create_fn()
                      : m_ScrollViewPrefab ? SceneObject::Instantiate(m_ScrollViewPrefab->Root(), object)
                                           : nullptr;
  auto* cell = made ? made->GetComponent<UIReuseScrollViewCell>() : nullptr;
  if (!cell) throw std::runtime_error(object->Name() + ": the template is no cell of a list");
  made->SetParent(object, false);
  if (made->Layer() != object->Layer()) GOHelper::SetLayerRecursively(made, object->Layer());
  made->SetLocalScale(Vector3::One());
  made->SetLocalPosition({});
  made->SetActive(false);
  made->SetName(Columns() == 1 ? fmt::format("{}: {}", made->Name(), line)
                               : fmt::format("{}: {}x{}", made->Name(), column, line));
  // Marks the cell as bound to no item, so Validate fills it when it is first used.
  cell->CellDataIndex = -1;
  return cell;
}

void UIReuseGrid::RemoveAll() {
  if (!IsInit()) return;
  items.clear();
  for (auto& cell : std::exchange(viewCells, {})) {
    if (cell) cell->object->Destroy();
  }
  viewCellVisibles.clear();
}

UIReuseScrollViewCell* UIReuseGrid::FindCell(int idx) const {
  // After scrolling, a hidden cell may still carry the index of the item it showed last. A caller
  // that needs a visible cell has to test for that, as Reveal does.
  auto found = std::ranges::find_if(viewCells, [idx](auto& cell) { return cell->CellDataIndex == idx; });
  return found == viewCells.end() ? nullptr : found->Get();
}

// ---- The list's items

void UIReuseGrid::Fill(std::vector<Item> newItems, Place place) {
  EmptyList(place);
  items = std::move(newItems);
  // Numbers all items at once. Those added or inserted later get their index from Bind when they
  // are shown.
  for (int index = 0; const Item& item : items) item->Index = index++;
  ShowList();
}

void UIReuseGrid::EmptyList(Place place) {
  InitData();
  if (place == Place::Start) ResetPosition();
  items.clear();
}

void UIReuseGrid::ShowList() {
  m_ReuseScrollView->DisableSpring();
  UpdateAll();
}

void UIReuseGrid::AddItem(Item ListData, bool Update) {
  items.push_back(std::move(ListData));
  if (Update) UpdateAll();
}

void UIReuseGrid::InsertItem(int idx, Item ListData, bool Update) {
  // An index equal to the number of items is valid and appends the item.
  if (idx < 0 || idx > ItemCount()) throw std::out_of_range("UIReuseGrid.InsertItem");
  items.insert(items.begin() + idx, std::move(ListData));
  if (Update) UpdateAll();
}

void UIReuseGrid::RemoveItem(const Item& ListData, bool Update) {
  auto found = std::ranges::find(items, ListData);
  if (ListData && found != items.end()) items.erase(found);
  if (Update) UpdateAll();
}

void UIReuseGrid::ClearItem(bool Update) {
  items.clear();
  if (Update) UpdateAll();
}

UIReuseGrid::Item UIReuseGrid::GetItem(int index) const {
  // An empty list gives null for any index. Otherwise at() throws if the index is out of range,
  // also for a negative one, which becomes a huge unsigned number.
  return items.empty() ? nullptr : items.at(static_cast<std::size_t>(index));
}

void UIReuseGrid::UpdateAll() {
  if (!IsInit()) {
    DCon::LogError("{}: a list without cells is refreshed", object->Name());
    return;
  }
  // The order matters: restricting the view to the new bounds can move it, and Validate needs the
  // resulting position as well as the number of lines from Reposition.
  UpdateBounds(LineCount());
  Reposition();
  Validate(false, true);
  lastPos = Scrolled();  // otherwise all cells would be updated again in the next frame, maybe under a finger
}

void UIReuseGrid::UpdateItem(int idx) {
  if (idx >= 0 && idx < ItemCount()) UpdateItem(idx, items[static_cast<std::size_t>(idx)]);
}

void UIReuseGrid::UpdateItem(int idx, const Item& cellData) {
  // A hidden cell that still carries the index is updated as well, because Validate would show it
  // again during scrolling without binding it.
  if (UIReuseScrollViewCell* cell = FindCell(idx)) cell->UpdateData(cellData);
}

// ---- Scrolling

void UIReuseGrid::LateUpdate() {
  if (!m_ReuseScrollView || !IsInit()) return;
  float pos = Scrolled();
  if (pos == lastPos) return;
  // With cells of 64, moving from 100 to 200 in one frame counts as a jump, and all visible cells
  // are bound again instead of only those with a new index.
  bool isJump = std::abs(std::exchange(lastPos, pos) - pos) > static_cast<float>(CellLength());
  // A horizontal list with a cell for every item never has to move its cells.
  bool hasSpare = !IsVertical() && !m_ReuseScrollView->disableDragIfFits && items.size() < viewCells.size();
  if (!hasSpare) Validate(true, isJump);
}

Vector2 UIReuseGrid::CellOffset() const {
  Vector2 pivot = engine::PivotOffset(cellPivot);
  // Moves from a cell's upper left corner to its pivot: for cells of 100 by 64 and a pivot of
  // (0.5, 0.5), the offset is (50, -32).
  return {pivot.x * static_cast<float>(m_cellWidth), (pivot.y - 1) * static_cast<float>(m_cellHeight)};
}

void UIReuseGrid::UpdateBounds(int lines) {
  const Vector3& place = object->LocalPosition();
  auto length = static_cast<float>(lines * CellLength());
  // Mirrors the start across the scrolling direction, which centres the bounds there: a vertical
  // grid that starts at x = -100 spans about -100 to 100. Along the list, 10 lines of 64 reach 640
  // from the start.
  Vector3 end =
      IsVertical() ? Vector3(-place.x, place.y - length, place.z) : Vector3(place.x + length, -place.y, place.z);
  engine::Bounds bounds{end, Vector3::One() * 0.5f};
  bounds.Encapsulate(place);
  m_ReuseScrollView->SetBounds(bounds);
  m_ReuseScrollView->UpdateScrollBars(true);
  m_ReuseScrollView->RestrictWithinBounds(true);
}

void UIReuseGrid::Bind(UIReuseScrollViewCell& cell, int index) {
  const Item& item = items[static_cast<std::size_t>(index)];
  // Insertions and removals shift the items, so the index is set again each time one is shown.
  item->Index = index;
  cell.UpdateData(item);
}

void UIReuseGrid::Validate(bool scroll, bool refreshAll) {
  if (!IsInit()) return;
  bool isVertical = IsVertical();
  const Vector3& view = m_ReuseScrollView->object->LocalPosition();
  float scrolled = isVertical ? view.y : -view.x;
  if (!scroll && refreshAll) {
    m_ReuseScrollView->StopScroll();
    if (ItemCount() / Columns() < maxViewCellLines) scrolled = 0;  // there is a cell for every item
  }
  // The lower limit of 0 covers a list that is pulled beyond its start. Scrolled by 150 with cells
  // of 64, the first line is 2.
  int start = static_cast<int>(std::max(scrolled, 0.0f) / static_cast<float>(CellLength()));
  Vector2 offset = CellOffset();
  viewCellVisibles.assign(viewCells.size(), false);
  int end = std::min(ItemCount(), (start + maxViewCellLines) * Columns());
  for (int i = start * Columns(); i < end; i++) {
    int line = i / Columns(), column = i % Columns();
    auto slot = static_cast<std::size_t>(line % maxViewCellLines * Columns() + column);
    viewCellVisibles[slot] = true;
    UIReuseScrollViewCell& cell = *viewCells[slot];
    if (refreshAll || cell.CellDataIndex != i) {
      cell.CellDataIndex = i;
      Bind(cell, i);
    }
    // A horizontal list fills each column downwards before it begins the next, so line and column
    // change roles.
    int across = isVertical ? column : line, down = isVertical ? line : column;
    cell.object->SetLocalPosition({offset.x + static_cast<float>(across * m_cellWidth),
                                   offset.y - static_cast<float>(down * m_cellHeight), cell.object->LocalPosition().z});
  }
  for (std::size_t slot = 0; refreshAll && slot < viewCells.size(); slot++) {
    // The item may have changed by the time it is visible again, so the cell has to be updated then.
    if (!viewCellVisibles[slot]) viewCells[slot]->CellDataIndex = -1;
  }
  ShowVisibles();
}

void UIReuseGrid::ShowVisibles() {
  for (std::size_t slot = 0; slot < viewCells.size(); slot++) {
    SceneObject* cell = viewCells[slot]->object;
    // Compares first, so that only cells whose visibility changes are switched.
    if (cell->IsActiveSelf() != viewCellVisibles[slot]) cell->SetActive(viewCellVisibles[slot]);
  }
}

// A variant for a horizontal list with a single row. It recognises a reused cell by its old
// position instead of CellDataIndex and tests only the two end cells, so after scrolling by more
// than one cell refreshAll has to be true.
void UIReuseGrid::UpdateListHor(bool scroll, bool refreshAll) {
  if (!IsInit()) return;
  float scrolled = m_ReuseScrollView->object->LocalPosition().x + m_ReuseScrollView->GetPanel()->ClipArea().Center().x;
  if (!scroll && refreshAll) {
    m_ReuseScrollView->StopScroll();
    if (ItemCount() < maxViewCellLines) scrolled = 0;
  }
  auto width = static_cast<float>(m_cellWidth);
  int start = static_cast<int>(std::abs(scrolled) / width), end = std::min(ItemCount(), start + maxViewCellLines);
  Vector2 offset = CellOffset();
  viewCellVisibles.assign(viewCells.size(), false);
  for (int i = start; i < end; i++) {
    auto slot = static_cast<std::size_t>(i % maxViewCellLines);
    viewCellVisibles[slot] = true;
    SceneObject* cell = viewCells[slot]->object;
    // With 6 cells and a start of 2, items 2 and 8 share a cell. If it still stands at place 8, it
    // has to be bound to item 2. Likewise, the cell for item 7 may still stand at place 1.
    auto stoodAt = [&](int place) {
      return std::abs(cell->LocalPosition().x - offset.x - width * static_cast<float>(place)) < 0.5f;
    };
    // Whether the cell showed an item at the other end before the list was scrolled by one.
    bool hasMoved = (i == start && stoodAt(start + maxViewCellLines)) || (i == end - 1 && stoodAt(start - 1));
    if (refreshAll || hasMoved) Bind(*viewCells[slot], i);
    cell->SetLocalPosition({offset.x + width * static_cast<float>(i), offset.y});
  }
  ShowVisibles();
}

void UIReuseGrid::ResetPosition() { m_ReuseScrollView->ResetPosition(); }

int UIReuseGrid::FirstLineToShow(int idx) const {
  int visible = static_cast<int>(ViewLength() / static_cast<float>(CellLength()));
  return std::clamp(idx / Columns(), 0, std::max(LineCount() - visible, 0));
}

void UIReuseGrid::SetPosition(int idx) {
  auto along = static_cast<float>(FirstLineToShow(idx) * CellLength());
  SceneObject* view = m_ReuseScrollView->object;
  Vector3 place = view->LocalPosition();
  (IsVertical() ? place.y : place.x) = IsVertical() ? along : -along;
  // Keeps the view's offset across the scrolling direction.
  Vector2 offset = m_ReuseScrollView->GetPanel()->ClipOffset();
  m_ReuseScrollView->GetPanel()->SetClipOffset(IsVertical() ? Vector2{offset.x, -along} : Vector2{along, offset.y});
  view->SetLocalPosition(place);
  UpdateAll();
}

engine::SceneObject* UIReuseGrid::Reveal(const std::function<bool(const IReuseCellData&)>& isMeant) {
  auto found = std::ranges::find_if(items, [&](const Item& item) { return item && isMeant(*item); });
  if (found == items.end() || !IsInit()) return nullptr;
  auto place = static_cast<int>(found - items.begin());
  auto findShown = [&]() -> SceneObject* {
    UIReuseScrollViewCell* cell = FindCell(place);
    return cell && cell->object->IsActiveSelf() ? cell->object : nullptr;
  };
  // Scrolls only if no active cell shows the item. The second search is needed because SetPosition
  // binds the cells anew.
  if (!findShown()) SetPosition(place);
  return findShown();
}

void UIReuseGrid::MoveToPosition(int idx) {
  constexpr float kSeconds = 0.4f;
  auto along = static_cast<float>(FirstLineToShow(idx) * CellLength());
  SceneObject* view = m_ReuseScrollView->object;
  bool isVertical = IsVertical();
  (isVertical ? engine::Tweens::MoveLocalY(view, along, kSeconds) : engine::Tweens::MoveLocalX(view, -along, kSeconds))
      .Ease(engine::EaseType::easeInCubic);
  Vector2 from = m_ReuseScrollView->GetPanel()->ClipOffset();
  auto step = [this, isVertical](float offset) {
    m_ReuseScrollView->GetPanel()->SetClipOffset(isVertical ? Vector2{0, offset} : Vector2{offset, 0});
    UpdateAll();
  };
  // Uses the same duration and easing as the movement above, so that position and clip offset stay
  // opposite along the way. Each step also refreshes the cells, because other lines come into
  // view.
  engine::Tweens::Value(object, isVertical ? from.y : from.x, isVertical ? -along : along, kSeconds, step)
      .Ease(engine::EaseType::easeInCubic);
}
