#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {
class BoxCollider2D;
class ScrollView;
}  // namespace engine

// Turns the page when the player drags it far enough, and by itself, there and back. It lies on the scroll view, whose
// panel begins at 0.
class UIDragPage final : public engine::Component {
 public:
  // From 1.
  int PageIndex() const { return mPageIndex; }
  void SetPageIndex(int page);
  // One page to the left or up, and one to the right or down.
  void PreviousPage();
  void NextPage();

  void Awake() override;
  void Update() override;

  float pageWidth = 0;   // or its height
  int EffortsFlip = 50;  // a shorter drag goes back
  int pageNums = 1;
  bool autoSwitch = true;
  int switchInterval = 3;                      // seconds
  engine::Event onPageChanged;                 // raised with the new page
  engine::Ref<engine::BoxCollider2D> boxMask;  // takes all touches while a page turns

 private:
  void OnDragStarted();
  void OnDragFinished();
  void Decide();
  // Glides by so much along the axis, unless that is beyond the pages.
  void Page(float offset);
  float Location() const;

  engine::Ref<engine::ScrollView> mScrollView;
  bool isHorizontal = true, isForward = true;
  bool isDrag = false, isSpringMove = false;
  int mPageIndex = 1;
  float target = 0, nowLocation = 0, lastSwitch = 0;
};
