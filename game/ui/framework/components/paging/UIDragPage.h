#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {
class BoxCollider2D;
class ScrollView;
}  // namespace engine

// Turns to the next or previous page when the player drags far enough. It can also turn the pages by itself, forwards
// and then back again. It belongs on the scroll view's object, whose local position has to be 0 at the first page.
class UIDragPage final : public engine::Component {
 public:
  // The first page is 1.
  int PageIndex() const { return mPageIndex; }
  void SetPageIndex(int page);
  // In a horizontal view, PreviousPage turns to the left and NextPage to the right. In a vertical view, PreviousPage
  // turns down and NextPage up.
  void PreviousPage();
  void NextPage();

  void Awake() override;
  void Update() override;

  float pageWidth = 0;   // height of a page in a vertical view
  int EffortsFlip = 50;  // a drag by less than this returns to the same page
  int pageNums = 1;
  bool autoSwitch = true;
  int switchInterval = 3;                      // seconds for which a page stays
  engine::Event onPageChanged;                 // raised with the number of the new page
  engine::Ref<engine::BoxCollider2D> boxMask;  // takes all touches while a page turns

 private:
  void OnDragStarted();
  void OnDragFinished();
  void Decide();
  // Glides by `offset` along the axis. Does nothing if there is no page there.
  void Page(float offset);
  float Location() const;

  engine::Ref<engine::ScrollView> mScrollView;
  bool isHorizontal = true, isForward = true;
  bool isDrag = false, isSpringMove = false;
  int mPageIndex = 1;
  float target = 0, nowLocation = 0, lastSwitch = 0;
};
