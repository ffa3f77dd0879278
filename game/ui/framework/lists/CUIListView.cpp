/*
 * Shows a long list with a fixed set of objects that are moved from one end to the other while the
 * view scrolls. Init measures the template and creates the objects, and Reset lays them out from
 * the first line. After that, each movement of the panel's clip area calls Update and
 * UpdateScrollBars. m_listItem stays sorted by consecutive line indices, so an object changes ends
 * by adding or subtracting the number of objects. Show fills and measures a line, and the placing
 * of its neighbours relies on the height it stores.
 */
#include "game/ui/framework/lists/CUIListView.h"

#include "engine/math/Numbers.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetBounds.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "engine/widgets/scroll/SpringPanel.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <stdexcept>
#include <string>

using engine::Rect;
using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

static const engine::DeclaresRecord<CUIListView> declared("CUIListView", [](auto& type) {
  type.Field("m_scItemList", &CUIListView::m_scItemList);
  type.Field("m_pfItem", &CUIListView::m_pfItem);
  type.Field("m_goCreatedItem", &CUIListView::m_goCreatedItem);
  type.Field("m_AddRowORColumn", &CUIListView::m_AddRowORColumn);
  type.Field("m_ItemPadding", &CUIListView::m_ItemPadding);
  type.Field("m_Scrollbar", &CUIListView::m_Scrollbar);
  type.Field("baseHeight", &CUIListView::baseHeight);
  type.Field("textHeight", &CUIListView::textHeight);
});

// ---- The list's objects

void CUIListView::Init() {
  Clear();
  if (!m_scItemList || !m_pfItem) return;
  m_Panel = m_scItemList->GetComponent<engine::Panel>();
  m_ScrollView = m_scItemList->GetComponent<engine::ScrollView>();
  if (!m_Panel || !m_ScrollView) throw std::runtime_error(m_scItemList->Name() + ": the list has no scroll view");
  // The panel may still call this after the list is gone, so the callback holds a Ref that it can
  // test instead of a plain pointer.
  engine::Ref<CUIListView> self = this;
  m_Panel->onClipMove = [self](engine::Panel&) {
    if (!self) return;
    self->Update();
    self->UpdateScrollBars();
  };
  MeasureView();
  Reset();
}

void CUIListView::MeasureView() {
  m_pfItem->SetActive(false);
  m_ItemSize = engine::WidgetBounds(*m_pfItem, nullptr, true).Size().XY();
  m_TotalItemSize = m_ItemSize + m_ItemPadding;
  // Both sizes are divisors below, and a length of zero or less would give no usable number of
  // lines.
  if (m_TotalItemSize.x <= 0 || m_TotalItemSize.y <= 0) {
    throw std::runtime_error(m_pfItem->Name() + ": an item of a list needs a size");
  }
  m_bHorizontal = m_ScrollView->movement == engine::ScrollView::Movement::Horizontal;
  Vector2 view = m_Panel->clipSize;
  int columns = engine::RoundToInt(view.x / m_TotalItemSize.x);
  m_rowCount = std::max(engine::RoundToInt(view.y / m_TotalItemSize.y), 1);
  // m_AddRowORColumn counts columns in a horizontal list and lines in a vertical one. A view 300
  // high with lines of 64 gives 5 + 2 = 7 objects; 4 columns of 3 lines give (4 + 2) * 3 = 18.
  int objects = m_bHorizontal ? (columns + m_AddRowORColumn) * m_rowCount : m_rowCount + m_AddRowORColumn;
  if (m_bHorizontal) {
    // Centres the column on the view: with 3 lines of 64 the first stands at 64, the others at 0
    // and -64.
    m_InitPosition = {(m_TotalItemSize.x - view.x) / 2, m_TotalItemSize.y * static_cast<float>(m_rowCount - 1) / 2};
    m_InitBound = -(view.x + m_ItemPadding.x) / 2;
    extent_ = m_TotalItemSize.x * static_cast<float>(columns + m_AddRowORColumn) / 2;
  } else {
    m_InitPosition = {0, (view.y - m_TotalItemSize.y) / 2};
    // This is the upper edge of the first line. In a view of 300 with items of 60 and a padding of
    // 4, the line's centre is at 118 and its edge at 118 + 30 = 148.
    m_InitBound = (view.y - m_ItemPadding.y) / 2;
    extent_ = m_TotalItemSize.y * static_cast<float>(objects) / 2;
  }
  for (std::size_t i = 0; i < static_cast<std::size_t>(objects); i++) {
    // An existing object serves the line with its own index at first. An empty reference, or an
    // index past the end of m_goCreatedItem, leads to a copy of the template.
    SceneObject* made = i < m_goCreatedItem.size() ? m_goCreatedItem[i].Get() : nullptr;
    if (!made) made = SceneObject::Instantiate(*m_pfItem, m_scItemList.Get());
    m_listItem.push_back({static_cast<int>(i), m_ItemSize.y, made});
  }
}

void CUIListView::Clear() {
  for (const CListViewItem& item : m_listItem) {
    // Objects from m_goCreatedItem are not destroyed, so the next Init can use them again. Only
    // the copies belong to the list.
    if (!item.m_ItemObject || std::ranges::count(m_goCreatedItem, item.m_ItemObject) > 0) continue;
    item.m_ItemObject->SetActive(false);
    item.m_ItemObject->Destroy();
  }
  m_listItem.clear();
}

// ---- The list's lines

float CUIListView::HeightOf(const CListViewItem& item) const {
  const SceneObject* text = item.m_ItemObject->Find("Child/Text");
  if (m_bHorizontal || !text) return m_ItemSize.y;
  // Only the text's deviation from textHeight counts: with a template of 60 and a textHeight of
  // 24, a text of 48 gives 60 + 48 - 24 = 84. A shorter text makes the line lower than the
  // template.
  return m_ItemSize.y + engine::Round(engine::WidgetBounds(*text).Size().y) - textHeight;
}

void CUIListView::Show(CListViewItem& item, int index) {
  item.m_Index = index;
  item.m_ItemObject->SetName(std::to_string(index));
  bool isThere = index < OnGetItemCount();
  // The contents have to be set before HeightOf measures the text. An object past the end of the
  // list is hidden but keeps its index, so the indices in m_listItem stay consecutive.
  if (isThere) OnUpdateItem(index, item.m_ItemObject.Get());
  item.m_ItemObject->SetActive(isThere);
  if (!isThere) return;
  item.m_Height = HeightOf(item);
  // Adds a line's extra height to the sum only when it is laid out for the first time. Otherwise
  // scrolling back and forth would lengthen the list. One number is enough, because new lines
  // appear in ascending order.
  if (index < seenCount_) return;
  seenCount_ = index + 1;
  dynamicMargin += item.m_Height - m_ItemSize.y;
}

Vector3 CUIListView::PlaceAfter(const CListViewItem& before) const {
  Vector3 place = before.m_ItemObject->LocalPosition();
  // The position does not depend on the line's own height, so a high line grows downwards. After a
  // line at 118 with a height of 84 and a padding of 4, the next one stands at 30.
  if (!m_bHorizontal) return {0, std::floor(place.y - before.m_Height - m_ItemPadding.y), 0};
  // Fills a column downwards and then begins the next one.
  return (before.m_Index + 1) % m_rowCount == 0 ? Vector3(place.x + m_TotalItemSize.x, m_InitPosition.y)
                                                : Vector3(place.x, place.y - m_TotalItemSize.y);
}

void CUIListView::Reset() {
  if (m_listItem.empty()) return;
  // Show adds up both values again, so they have to be cleared before the first line is shown.
  dynamicMargin = 0;
  seenCount_ = 0;
  const CListViewItem* before = nullptr;
  int index = 0;
  for (CListViewItem& item : m_listItem) {
    Show(item, index++);
    // PlaceAfter needs the height of the line before, which Show stored in the previous round.
    item.m_ItemObject->SetLocalPosition(before ? PlaceAfter(*before) : m_InitPosition);
    before = &item;
  }
  bool isLonger = GetContentsSize() >= ViewLength();
  m_ScrollView->SetEnabled(isLonger);
  m_ScrollView->ResetPosition();
  UpdateScrollBars();
}

void CUIListView::Refresh(int selectIndex) {
  auto changed = std::ranges::find(m_listItem, selectIndex, &CListViewItem::m_Index);
  if (changed == m_listItem.end()) return;  // the line is updated when it comes into view
  float before = changed->m_Height;
  Show(*changed, selectIndex);
  // Show leaves the sum alone for a line that was counted earlier, so the difference is added
  // here: growing from 60 to 84 adds 24.
  dynamicMargin += changed->m_Height - before;
  // A new height shifts the lines below, so they are placed again one after another, each from its
  // predecessor.
  for (auto item = std::next(changed); item != m_listItem.end(); changed = item++) {
    item->m_ItemObject->SetLocalPosition(PlaceAfter(*changed));
  }
  m_ScrollView->InvalidateBounds();
  UpdateScrollBars();
}

// ---- Scrolling

float CUIListView::ViewLength() const { return m_bHorizontal ? m_Panel->Size().x : m_Panel->Size().y; }
float CUIListView::ViewCenter() const {
  Vector2 center = m_Panel->ClipArea().Center();
  return m_bHorizontal ? center.x : center.y;
}

bool CUIListView::HasLeftAtStart(const CListViewItem& item) const {
  const Vector3& place = item.m_ItemObject->LocalPosition();
  // With 7 objects of 64, extent_ is 224, so a column is free once it lies more than 224 before
  // the middle of the view.
  if (m_bHorizontal) return place.x - ViewCenter() < -extent_;
  // A line that is higher than the template stays visible for longer.
  return place.y - ViewCenter() > extent_ + item.m_Height - m_ItemSize.y;
}

bool CUIListView::HasLeftAtEnd(const CListViewItem& item) const {
  const Vector3& place = item.m_ItemObject->LocalPosition();
  return m_bHorizontal ? place.x - ViewCenter() > extent_ : place.y - ViewCenter() < -extent_;
}

void CUIListView::Update() {
  int objects = static_cast<int>(m_listItem.size());
  if (objects == 0) return;
  int count = OnGetItemCount();
  while (HasLeftAtStart(m_listItem.front()) && m_listItem.front().m_Index + objects < count) {
    const CListViewItem& last = m_listItem.back();
    CListViewItem& item = m_listItem.front();
    Show(item, item.m_Index + objects);
    item.m_ItemObject->SetLocalPosition(PlaceAfter(last));
    // Splicing moves the node itself, so references to the entries stay valid and nothing is
    // copied.
    m_listItem.splice(m_listItem.end(), m_listItem, m_listItem.begin());
    m_ScrollView->InvalidateBounds();
  }
  while (HasLeftAtEnd(m_listItem.back()) && m_listItem.back().m_Index >= objects) {
    Vector3 first = m_listItem.front().m_ItemObject->LocalPosition();
    CListViewItem& item = m_listItem.back();
    // Comes before the placing, because a line put above the first one needs its own new height.
    // The condition of the loop keeps the new index from falling below 0.
    Show(item, item.m_Index - objects);
    if (!m_bHorizontal) {
      // The reverse of PlaceAfter: above a line at 30, one with a height of 84 and a padding of 4
      // stands at 118.
      first = {0, std::floor(first.y + item.m_Height + m_ItemPadding.y), 0};
    } else if ((item.m_Index + 1) % m_rowCount != 0) {
      first.y += m_TotalItemSize.y;
    } else {
      first = {first.x - m_TotalItemSize.x, m_InitPosition.y - m_TotalItemSize.y * static_cast<float>(m_rowCount - 1)};
    }
    item.m_ItemObject->SetLocalPosition(first);
    m_listItem.splice(m_listItem.begin(), m_listItem, std::prev(m_listItem.end()));
    m_ScrollView->InvalidateBounds();
  }
}

float CUIListView::GetContentsSize() const {
  int count = OnGetItemCount();
  // Rounds up to whole columns: 7 lines in columns of 3 take (7 + 2) / 3 = 3 columns.
  if (m_bHorizontal) return static_cast<float>((count + m_rowCount - 1) / m_rowCount) * m_TotalItemSize.x;
  // The last line has no padding after it. Ten lines of 64 with a padding of 4 and an extra height
  // of 24 make 660.
  return static_cast<float>(count) * m_TotalItemSize.y - m_ItemPadding.y + dynamicMargin;
}

void CUIListView::UpdateScrollBars() {
  if (!m_Scrollbar || !m_Panel) return;
  float half = ViewLength() / 2 - (m_bHorizontal ? m_Panel->clipSoftness->x : m_Panel->clipSoftness->y);
  float size = GetContentsSize();
  m_Scrollbar->SetAlpha(size > half * 2 ? 1 : 0);
  if (size <= half * 2) return;
  // Distance from the start of the list to the middle of the view.
  float middle = m_bHorizontal ? ViewCenter() - m_InitBound : m_InitBound - ViewCenter();
  // These are the lengths hidden at either end. For a list of 660, a half view of 150 and a middle
  // at 250, they are 100 and 260: the bar stands at 100 / 360 and covers 1 - 360 / 660, about
  // 0.45.
  float before = std::max(middle - half, 0.0f), after = std::max(size - middle - half, 0.0f);
  m_Scrollbar->SetValue(before + after > 0 ? before / (before + after) : 0);
  m_Scrollbar->SetBarSize(1 - std::min((before + after) / size, 1.0f));
}

void CUIListView::GlideTo(int index, float part) {
  constexpr float kStrength = 8;
  if (m_listItem.empty() || index < 0 || index >= OnGetItemCount()) return;
  // The outer max keeps the upper limit from falling below the lower one in a short list, which
  // std::clamp does not allow.
  float half = ViewLength() / 2, last = std::max(GetContentsSize() - half, half);
  float length = m_bHorizontal ? m_TotalItemSize.x : m_TotalItemSize.y;
  float line = static_cast<float>(m_bHorizontal ? index / m_rowCount : index) + part;
  float middle = std::clamp(line * length, half, last);
  // The list moves against the view: to bring a place 100 further down to the middle, the list
  // rises by 100.
  Vector3 place = m_scItemList->LocalPosition();
  (m_bHorizontal ? place.x : place.y) -= m_InitBound + (m_bHorizontal ? middle : -middle) - ViewCenter();
  engine::SpringPanel::Begin(m_scItemList.Get(), place, kStrength);
}
