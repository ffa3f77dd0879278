#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/tween/Easing.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

// A row of pages, one of which is seen at a time: it comes to rest on a whole page, and goes on to the next one by
// itself after a while. Its cells are the first grid in the scroll view; they and the marks of the pages are named "0",
// "1" ...
class TFlickPanel final : public engine::Component {
 public:
  engine::Ref<engine::ScrollView> scrollView;              // the one on the same object when none is given
  engine::Ref<engine::SceneObject> leftArrow, rightArrow;  // seen while there is a page on that side
  engine::Ref<engine::Grid> pageBarGrid;                   // the marks, each with a child "On" and one "Off"
  int currentIndex = -1;
  float autoScrollSec = 10;
  engine::EaseType tweenType = engine::EaseType::easeOutCubic;

  // Comes to rest anew in the next frame: the pages have changed.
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
