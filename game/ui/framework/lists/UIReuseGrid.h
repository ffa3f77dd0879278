#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Pivot.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/lists/IReuseCellData.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {
class Template;
}
class UIReuseScrollView;
class UIReuseScrollViewCell;

// Shows a list of any length with only as many cells as fit into the view, and one more line. A cell that is scrolled
// out at one end is used again at the other for another item.
//
//   grid->Fill(items);
class UIReuseGrid final : public engine::Component {
 public:
  using Item = std::shared_ptr<IReuseCellData>;
  using Func = std::function<engine::SceneObject*()>;

  engine::Ref<UIReuseScrollView> m_ReuseScrollView;  // nullptr: the nearest one above this object
  std::shared_ptr<engine::Template> m_ScrollViewPrefab;
  int m_cellWidth = 0, m_cellHeight = 0;
  // Whether Awake creates the cells.
  bool m_InitCreateData = false;
  // Number of cells in a line, across the scrolling direction.
  int m_Column = 1;
  // The pivot of the cells' template.
  engine::Pivot cellPivot = engine::Pivot::TopLeft;
  std::vector<Item> items;

  // Creates the cells if there are none. Without `function`, they are copies of the template.
  void InitData(Func function = {});
  bool IsInit() const { return !viewCells.empty(); }
  const std::vector<Item>& Items() const { return items; }
  const std::vector<engine::Ref<UIReuseScrollViewCell>>& ViewCells() const { return viewCells; }

  // Fill() replaces the items, and creates the cells if there are none. Place::Start scrolls to the start of the list;
  // Place::Kept keeps the position as far as the new list reaches.
  enum class Place { Start, Kept };
  void Fill(std::vector<Item> newItems, Place place = Place::Start);
  template <class T>
  void Fill(const std::vector<std::shared_ptr<T>>& newItems, Place place = Place::Start) {
    Fill(std::vector<Item>(newItems.begin(), newItems.end()), place);
  }
  // These do the same as Fill() in two steps. Call AddItem in between.
  void EmptyList(Place place = Place::Start);
  void ShowList();

  // To show these changes, pass true for `Update` or call UpdateAll afterwards.
  void AddItem(Item ListData, bool Update);
  void InsertItem(int idx, Item ListData, bool Update);
  void RemoveItem(const Item& ListData, bool Update);
  void ClearItem(bool Update);
  void ChangeItem(std::vector<Item> newItems) { items = std::move(newItems); }
  // Returns nullptr if the list is empty.
  Item GetItem(int index) const;

  void UpdateAll();
  // Updates the cell of one item, if it is in view.
  void UpdateItem(int idx);
  void UpdateItem(int idx, const Item& cellData);

  // Scrolls to the start of the list.
  void ResetPosition();
  // Scroll to the line of an item: SetPosition at once, MoveToPosition smoothly.
  void SetPosition(int idx);
  void MoveToPosition(int idx);
  // Scrolls to the first item for which `isMeant` is true, unless it already has a cell, which may lie just outside the
  // view. Returns its cell or nullptr.
  engine::SceneObject* Reveal(const std::function<bool(const IReuseCellData&)>& isMeant);
  template <class T>
  engine::SceneObject* Reveal(const std::function<bool(const T&)>& isMeant) {
    return Reveal([&](const IReuseCellData& item) {
      auto* known = dynamic_cast<const T*>(&item);
      return known && isMeant(*known);
    });
  }
  // Removes the items and the cells.
  void RemoveAll();

  // `action` receives nullptr for items or cells of another class.
  template <class T>
  void ForEachItem(const Core::Action<T*>& action) const {
    for (const Item& item : items) action(dynamic_cast<T*>(item.get()));
  }
  template <class T>
  void ForEachViewCell(const Core::Action<T*>& action) const {
    for (auto& cell : viewCells) action(dynamic_cast<T*>(cell.Get()));
  }

  // Moves the cells to the current position of the view. Only cells with a new item are updated, or all of them if
  // `refreshAll` is true.
  void Validate(bool scroll, bool refreshAll);
  // Does the same as Validate for a horizontal list with a single row.
  void UpdateListHor(bool scroll, bool refreshAll);

  void Awake() override;
  void LateUpdate() override;

 private:
  bool IsVertical() const;
  int Columns() const { return m_Column > 1 ? m_Column : 1; }
  int CellLength() const { return IsVertical() ? m_cellHeight : m_cellWidth; }
  float Scrolled() const;  // position of the scroll view along the list
  int ItemCount() const { return static_cast<int>(items.size()); }
  int LineCount() const { return (ItemCount() + Columns() - 1) / Columns(); }
  float ViewLength() const;
  // Returns the line with which the view has to begin so that the line of this item is completely in view.
  int FirstLineToShow(int idx) const;
  // Returns the distance from the start of a cell to the position of its object.
  engine::Vector2 CellOffset() const;
  UIReuseScrollViewCell* FindCell(int idx) const;

  void Reposition();
  void CreateListItem();
  UIReuseScrollViewCell* CreateCell(int line, int column);
  void UpdateBounds(int lines);
  void Bind(UIReuseScrollViewCell& cell, int index);
  void ShowVisibles();

  Func create_fn;
  std::vector<engine::Ref<UIReuseScrollViewCell>> viewCells;
  std::vector<bool> viewCellVisibles;
  int maxViewCellLines = 0;
  float lastPos = -1;
};
