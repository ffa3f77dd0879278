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

// Shows a list of any length with as many cells as fit into the view, and one line more. What the player scrolls out at
// one end comes in again at the other, with another item.
//
//   grid->Fill(items);
class UIReuseGrid final : public engine::Component {
 public:
  using Item = std::shared_ptr<IReuseCellData>;
  using Func = std::function<engine::SceneObject*()>;

  engine::Ref<UIReuseScrollView> m_ReuseScrollView;  // the nearest above when none is given
  std::shared_ptr<engine::Template> m_ScrollViewPrefab;
  int m_cellWidth = 0, m_cellHeight = 0;
  // Makes its cells when it comes to life, not only at InitData.
  bool m_InitCreateData = false;
  // Cells in a line: across the direction in which the list scrolls.
  int m_Column = 1;
  // The point of a cell that stands where the cell begins.
  engine::Pivot cellPivot = engine::Pivot::TopLeft;
  std::vector<Item> items;

  // Makes the cells, if there are none. Without a function they are copies of the template.
  void InitData(Func function = {});
  bool IsInit() const { return !viewCells.empty(); }
  const std::vector<Item>& Items() const { return items; }
  const std::vector<engine::Ref<UIReuseScrollViewCell>>& ViewCells() const { return viewCells; }

  // Shows these items instead of the former ones: from the start of the list, or from where the player has scrolled
  // to, though no further than the new end. Makes the cells first if there are none.
  enum class Place { Start, Kept };
  void Fill(std::vector<Item> newItems, Place place = Place::Start);
  template <class T>
  void Fill(const std::vector<std::shared_ptr<T>>& newItems, Place place = Place::Start) {
    Fill(std::vector<Item>(newItems.begin(), newItems.end()), place);
  }
  // The same in two steps, for a list that is filled in between by AddItem.
  void EmptyList(Place place = Place::Start);
  void ShowList();

  // What changes in the list is seen after the next UpdateAll; with Update, at once.
  void AddItem(Item ListData, bool Update);
  void InsertItem(int idx, Item ListData, bool Update);
  void RemoveItem(const Item& ListData, bool Update);
  void ClearItem(bool Update);
  void ChangeItem(std::vector<Item> newItems) { items = std::move(newItems); }
  // Nothing in an empty list.
  Item GetItem(int index) const;

  void UpdateAll();
  // Shows one item anew, if it is in view.
  void UpdateItem(int idx);
  void UpdateItem(int idx, const Item& cellData);

  // To the start of the list.
  void ResetPosition();
  // To the line of an item, at once or gliding.
  void SetPosition(int idx);
  void MoveToPosition(int idx);
  // The cell of the first item that is meant, wherever the list was. Nothing when there is no such item.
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

  // Those of another kind come as nothing.
  template <class T>
  void ForEachItem(const Core::Action<T*>& action) const {
    for (const Item& item : items) action(dynamic_cast<T*>(item.get()));
  }
  template <class T>
  void ForEachViewCell(const Core::Action<T*>& action) const {
    for (auto& cell : viewCells) action(dynamic_cast<T*>(cell.Get()));
  }

  // Puts the cells where the view is now. Those that get another item show it, with refreshAll all of them.
  void Validate(bool scroll, bool refreshAll);
  // The same for a single row whose cells move on one by one.
  void UpdateListHor(bool scroll, bool refreshAll);

  void Awake() override;
  void LateUpdate() override;

 private:
  bool IsVertical() const;
  int Columns() const { return m_Column > 1 ? m_Column : 1; }
  int CellLength() const { return IsVertical() ? m_cellHeight : m_cellWidth; }
  float Scrolled() const;  // where the view stands
  int ItemCount() const { return static_cast<int>(items.size()); }
  int LineCount() const { return (ItemCount() + Columns() - 1) / Columns(); }
  float ViewLength() const;
  // From a cell's place to its object.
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
