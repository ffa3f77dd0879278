/*
 * Arranges child objects, in equal cells for Grid and in fitted columns and rows for Table. Both
 * collect the children, work out a start corner from the pivot, place the children line by line
 * and then raise onReposition. Grid sets positions directly or through tweens. Table has to
 * measure its children first, so it puts the work off while it is inactive and catches up in
 * OnEnable().
 */
#include "engine/widgets/Grid.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/WidgetBounds.h"

#include <algorithm>

namespace engine {

ENUM_NAMES(Grid::Arrangement, Horizontal, Vertical)
ENUM_NAMES(Grid::Sorting, None, Alphabetic, Custom)

static const Declares<Grid> declaredGrid("Grid", [](auto& type) {
  type.Field("arrangement", &Grid::arrangement);
  type.Field("cellWidth", &Grid::cellWidth);
  type.Field("cellHeight", &Grid::cellHeight);
  type.Field("maxPerLine", &Grid::maxPerLine);
  type.Field("pivot", &Grid::pivot);
  type.Field("sorting", &Grid::sorting);
  type.Field("hideInactive", &Grid::hideInactive);
  type.Field("animateSmoothly", &Grid::animateSmoothly);
  type.Field("onReposition", &Grid::onReposition);
  type.Operation("Reposition", &Grid::Reposition);
});
static const Declares<Table> declaredTable("Table", [](auto& type) {
  type.Field("columns", &Table::columns);
  type.Field("padding", &Table::padding);
  type.Field("pivot", &Table::pivot);
  type.Field("cellAlignment", &Table::cellAlignment);
  type.Field("hideInactive", &Table::hideInactive);
  type.Field("onReposition", &Table::onReposition);
  type.Operation("Reposition", &Table::Reposition);
});

void Grid::Start() { Reposition(); }

std::vector<SceneObject*> Grid::ChildList() const {
  std::vector<SceneObject*> children = object->Children();
  if (hideInactive) std::erase_if(children, [](const SceneObject* child) { return !child->IsActiveSelf(); });
  // A stable sort keeps children with equal names in their previous order.
  if (sorting == Sorting::Alphabetic) std::ranges::stable_sort(children, {}, &SceneObject::Name);
  // Without a comesBefore function, Custom leaves the order as it is. The function must be a
  // strict order, so it returns false for equal children.
  if (sorting == Sorting::Custom && comesBefore) std::ranges::stable_sort(children, comesBefore);
  return children;
}

SceneObject* Grid::GetChild(int index) const {
  // The list is built and sorted anew for each call, so fetch ChildList() once when going through
  // many children.
  auto children = ChildList();
  return index >= 0 && index < static_cast<int>(children.size()) ? children[static_cast<std::size_t>(index)] : nullptr;
}

void Grid::Reposition() {
  auto children = ChildList();
  int count = static_cast<int>(children.size());
  // Limited to the number of children, so that the pivot refers to the cells in use: 3 children
  // with maxPerLine 5 are centred as 3. The result is 0 only without children.
  int perLine = maxPerLine > 0 ? std::min(maxPerLine, count) : count;
  if (perLine > 0) {
    // Rounds up: 7 children with 3 per line need 3 lines.
    int lines = (count + perLine - 1) / perLine;
    bool isRow = arrangement == Arrangement::Horizontal;
    // The pivot is measured between the middles of the outer cells: with TopLeft, the first cell's middle is at the
    // object.
    Vector2 steps{static_cast<float>((isRow ? perLine : lines) - 1), static_cast<float>((isRow ? lines : perLine) - 1)};
    Vector2 part = PivotOffset(pivot);
    // With 3 columns of width 200 and a part of 0.5, the start is -200 and the cells lie at -200,
    // 0 and 200. Rows go downwards, hence the opposite sign for y.
    Vector2 start{-steps.x * cellWidth * part.x, steps.y * cellHeight * (1 - part.y)};
    for (int i = 0; i < count; i++) {
      int along = i % perLine, line = i / perLine;
      auto column = static_cast<float>(isRow ? along : line), row = static_cast<float>(isRow ? line : along);
      SceneObject* child = children[static_cast<std::size_t>(i)];
      Vector3 place{start.x + column * cellWidth, start.y - row * cellHeight, child->LocalPosition().z};
      if (animateSmoothly && object->IsActive()) {
        // An earlier glide of the child is not cancelled. Tweens advance in the order of their
        // start, so the newest one writes last in each frame.
        Tweens::MoveLocal(child, place, 0.2f).Ease(EaseType::easeOutCubic).IgnoreTimeScale();
      } else {
        child->SetLocalPosition(place);
      }
    }
  }
  // Also raised without children. With animateSmoothly, the children may still be on their way at
  // this point.
  onReposition.Raise(Ref<Component>(this));
}

void Table::Start() { Reposition(); }

void Table::OnEnable() {
  // Catches up on a Reposition() that was called while the object was inactive.
  if (isDue_) Reposition();
}

void Table::Reposition() {
  isDue_ = !object->IsActive();
  // The event is not raised here but after the postponed call.
  if (isDue_) return;
  std::vector<SceneObject*> children = object->Children();
  if (hideInactive) std::erase_if(children, [](const SceneObject* child) { return !child->IsActiveSelf(); });
  std::size_t count = children.size(), perLine = columns > 0 ? static_cast<std::size_t>(columns) : count;
  if (count > 0) {
    std::vector<Bounds> sizes;
    std::vector<float> widths(perLine), heights((count + perLine - 1) / perLine);
    for (std::size_t i = 0; i < count; i++) {
      // The first pass only measures, because a column's width is known only after its last child.
      // Children 40 and 60 wide with a padding of 5 give a column of 70.
      const Bounds& size = sizes.emplace_back(WidgetBounds(*children[i], nullptr, !hideInactive));
      widths[i % perLine] = std::max(widths[i % perLine], size.Size().x + padding.x * 2);
      heights[i / perLine] = std::max(heights[i / perLine], size.Size().y + padding.y * 2);
    }
    float width = 0, height = 0;
    for (float one : widths) width += one;
    for (float one : heights) height += one;
    Vector2 whole = PivotOffset(pivot), inCell = PivotOffset(cellAlignment);
    float left = -width * whole.x, top = height * (1 - whole.y);
    for (std::size_t i = 0; i < count; i++) {
      // At the start of each further line, goes back to the left edge and down by the height of
      // the line before.
      if (i > 0 && i % perLine == 0) {
        left = -width * whole.x;
        top -= heights[i / perLine - 1];
      }
      const Bounds& size = sizes[i];
      // The room left in the cell: in a column of 70 with a padding of 5, a child 40 wide has 20
      // left, which cellAlignment shares out.
      float roomX = widths[i % perLine] - padding.x * 2 - size.Size().x;
      float roomY = heights[i / perLine] - padding.y * 2 - size.Size().y;
      // Subtracting the bounds' minimum makes up for a child whose origin is not at its left edge.
      // With bounds from -20 to 20, 20 of room and an alignment of 0.5, x is 5 + 10 + 20 = 35, so
      // the child covers 15 to 55 of 70.
      children[i]->SetLocalPosition({left + padding.x + roomX * inCell.x - size.Min().x,
                                     top - padding.y - roomY * (1 - inCell.y) - size.Max().y,
                                     children[i]->LocalPosition().z});
      left += widths[i % perLine];
    }
  }
  onReposition.Raise(Ref<Component>(this));
}

}  // namespace engine
