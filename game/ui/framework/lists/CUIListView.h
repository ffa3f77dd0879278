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

// An object of such a list, and the line that it shows at the moment.
struct CListViewItem {
  int m_Index = 0;
  float m_Height = 0;
  engine::Ref<engine::SceneObject> m_ItemObject;
};

// A list whose lines are as high as their texts: what players say in the chat. It has as many objects as fit into the
// view, and two lines more; what leaves the view at one end comes in at the other with another text. A screen has it
// among its fields, and tells it what there is to show.
class CUIListView final : public engine::Watchable {
 public:
  engine::Ref<engine::SceneObject> m_scItemList;  // with the scroll view and its panel
  // The height of what it has at "Child/Text" decides that of the line.
  engine::Ref<engine::SceneObject> m_pfItem;
  std::vector<engine::Ref<engine::SceneObject>> m_goCreatedItem;  // used before any copy is made
  int m_AddRowORColumn = 2;                                       // beyond those that fit into the view
  engine::Vector2 m_ItemPadding;                                  // between the lines
  engine::Ref<engine::ScrollBar> m_Scrollbar;                     // only shows where the view is
  float baseHeight = 50;
  // Of a text for which the template is high enough.
  float textHeight = 24;

  std::function<int()> OnGetItemCount;
  // Lets an object show a line.
  std::function<void(int index, engine::SceneObject* item)> OnUpdateItem;

  void Init();
  void Clear();
  // Shows everything anew, from the start.
  void Reset();
  // One line has changed, and may be higher or lower now.
  void Refresh(int selectIndex);
  // After the view has moved.
  void Update();
  void UpdateScrollBars();

  // The length of the whole list. Lines that were never seen count as if their texts were short.
  float GetContentsSize() const;
  // Glides to where a line begins, or to its middle.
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
  // Of the view, in the direction of the list.
  float ViewLength() const;
  float ViewCenter() const;
  void GlideTo(int index, float part);

  engine::Ref<engine::Panel> m_Panel;
  engine::Ref<engine::ScrollView> m_ScrollView;
  std::list<CListViewItem> m_listItem;  // in the order of what they show
  bool m_bHorizontal = false;
  int m_rowCount = 0;                           // in a column of a list that goes to the right
  engine::Vector2 m_ItemSize, m_TotalItemSize;  // of the template, and together with the padding
  engine::Vector3 m_InitPosition;               // of the first line
  float m_InitBound = 0;                        // where the list begins
  float extent_ = 0;                            // half the length of all objects together
  float dynamicMargin = 0;                      // by which the lines that were seen are higher than the template
  int seenCount_ = 0;
};
