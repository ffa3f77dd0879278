#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"

#include <functional>
#include <list>
#include <vector>

namespace engine {
class Panel;
class ScrollBar;
class SceneObject;
class ScrollView;
}  // namespace engine

// An object of the list, and the line that it currently shows.
struct CListViewItem {
  int m_Index = 0;
  float m_Height = 0;
  engine::Ref<engine::SceneObject> m_ItemObject;
};

// A list whose lines are as high as their texts, for example the chat. It only has objects for the lines that fit into
// the view, and for a few more. An object that leaves the view at one end is used again at the other. A screen has the
// list among its fields and sets its callbacks.
class CUIListView final : public engine::Watchable {
 public:
  engine::Ref<engine::SceneObject> m_scItemList;  // has the scroll view and its panel
  // Template of a line. The text at "Child/Text" decides how high the line is.
  engine::Ref<engine::SceneObject> m_pfItem;
  // Existing objects, which are used before any copies are made.
  std::vector<engine::Ref<engine::SceneObject>> m_goCreatedItem;
  int m_AddRowORColumn = 2;                    // number of lines beyond those that fit into the view
  engine::Vector2 m_ItemPadding;               // space between the lines
  engine::Ref<engine::ScrollBar> m_Scrollbar;  // only shows the position; it cannot be dragged
  float baseHeight = 50;
  // Height of the text with which a line is as high as the template.
  float textHeight = 24;

  std::function<int()> OnGetItemCount;
  // Shows the line with this index in `item`.
  std::function<void(int index, engine::SceneObject* item)> OnUpdateItem;

  void Init();
  void Clear();
  // Updates the list and scrolls to its start.
  void Reset();
  // Call this when a line has changed. Its height may have changed, too.
  void Refresh(int selectIndex);
  // Called after the view has moved.
  void Update();
  void UpdateScrollBars();

  // Returns the length of the whole list. Lines that have not been laid out yet count as high as the template.
  float GetContentsSize() const;
  // Scroll smoothly to bring a line's start, or its middle, to the middle of the view.
  void SetFocus(int index) { GlideTo(index, 0); }
  void SetFocusOnCenter(int index) { GlideTo(index, 0.5f); }

  const std::list<CListViewItem>& Items() const { return m_listItem; }

 private:
  void MeasureView();
  void Show(CListViewItem& item, int index);
  float HeightOf(const CListViewItem& item) const;
  engine::Vector3 PlaceAfter(const CListViewItem& before) const;
  bool HasLeftAtStart(const CListViewItem& item) const;
  bool HasLeftAtEnd(const CListViewItem& item) const;
  // Length and middle of the view, in the direction of the list.
  float ViewLength() const;
  float ViewCenter() const;
  void GlideTo(int index, float part);

  engine::Ref<engine::Panel> m_Panel;
  engine::Ref<engine::ScrollView> m_ScrollView;
  std::list<CListViewItem> m_listItem;  // in the order of the lines
  bool m_bHorizontal = false;
  int m_rowCount = 0;                           // lines per column in a horizontal list
  engine::Vector2 m_ItemSize, m_TotalItemSize;  // size of the template, without and with the padding
  engine::Vector3 m_InitPosition;               // position of the first line
  float m_InitBound = 0;                        // start of the list
  float extent_ = 0;                            // half the length of all objects together
  float dynamicMargin = 0;  // sum of the heights by which the lines laid out so far exceed the template
  int seenCount_ = 0;
};
