#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Widget.h"

#include <cstdint>
#include <vector>

namespace engine {
class Panel;
}
class TPageOrganizer;

// A sheet of a book. The player drags it over to the other side; from the middle on it falls there by itself, and
// before that it falls back. While it turns, it bends.
class TPageView final : public engine::Component {
 public:
  enum class PageSides : std::int32_t { Front = 0, Back = 1 };  // it lies on the right, or on the left

  static constexpr float AUTO_TURN_TRESHOLD = 75;  // degrees from which it goes on by itself
  static constexpr float MAX_DELTA_X = 25;         // so far it follows the finger in a frame; the rest comes later

  std::vector<engine::Ref<engine::SceneObject>> pages;  // its two faces: what is seen on the right, and on the left
  PageSides pageSide = PageSides::Front;
  engine::Ref<TPageOrganizer> organizer;
  engine::Ref<engine::Panel> panel;  // its own; the one on the same object when none is given

  float Angle() const { return angle; }
  void SetSide(PageSides side);
  void TurnAutomatically();
  void LockPageTurn(bool lock) { lockPageTurn = lock; }
  // For good.
  void DisablePageTurn() { disablePageTurn = true; }
  void ResetPage();
  void BoostDepth();
  void ResetDepth();
  static float AngleToDeltaX(float degrees);
  static float DeltaXToAngle(float distance);

  void OnPressPage();
  void OnReleasePage();
  void OnDrag();

  void Awake() override;
  void Start() override;
  void Update() override;

 private:
  void Prepare(engine::SceneObject* face);
  void FollowDrag(float distance);
  void UpdateAngle();
  void CheckEndOfTurn();
  void FallBack();
  void ChangeSide();
  void ShowFace(int index);
  void UpdateView();
  void Bend(const engine::Widget& widget, engine::Widget::Corners& corners) const;
  void Tell();

  bool dragging = false;
  engine::Vector2 dragLastPos;
  float dragDeltaX = 0, spareDeltaX = 0;  // followed by now, and still to be followed
  float angle = 0;                        // 0 at rest, 180 on the other side
  bool autoTurn = false;
  int pageIndex = 0;  // of the face that is seen
  bool disablePageTurn = false, lockPageTurn = false;
  bool isPrepared_ = false;
};
