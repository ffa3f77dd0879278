#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/tween/Easing.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

// A row of pages, of which one is visible. Scrolling always ends at a whole page, and after a while the next page
// follows by itself. The pages are the cells of the first grid in the scroll view. They and their marks are named "0",
// "1" ...
class TFlickPanel final : public engine::Component {
 public:
  engine::Ref<engine::ScrollView> scrollView;              // nullptr: the scroll view on the same object
  engine::Ref<engine::SceneObject> leftArrow, rightArrow;  // visible while there is a page on that side
  engine::Ref<engine::Grid> pageBarGrid;                   // the pages' marks, each with the children "On" and "Off"
  int currentIndex = -1;
  float autoScrollSec = 10;
  engine::EaseType tweenType = engine::EaseType::easeOutCubic;

  // Call this after the pages have changed. The view then moves to a whole page in the next frame.
  void SetUpdate() { updateGrid = true; }
  void StopMove();
  void ScrollToNextItem(float targetX, float seconds);

  void OnDragStarted();
  void OnDragFinished() { ResetPosition(); }
  void OnMomentumMove() { ResetPosition(); }

  void Awake() override;
  void Start() override;
  void Update() override;

 private:
  engine::Grid* FindContent() const;
  void ResetPosition();
  void StartAutoScroll();
  engine::Routine AutoScroll();
  void UpdateBar(const engine::Grid& content, int index, int last);

  int tweenPosID = 0, tweenClipID = 0;
  engine::RoutineHandle autoScrollTimer;
  bool updateGrid = false;
  int lastChildCount = 0;
};
