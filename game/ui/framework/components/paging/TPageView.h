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

// A sheet of a book, which the player drags to the other side. If it is turned far enough, it goes on by itself,
// otherwise it falls back. It bends while it turns.
class TPageView final : public engine::Component {
 public:
  enum class PageSides : std::int32_t { Front = 0, Back = 1 };  // the sheet lies on the right, or on the left

  static constexpr float AUTO_TURN_TRESHOLD = 75;  // degrees from which the sheet turns on by itself
  // The most that the sheet follows the finger in one frame; the rest follows later.
  static constexpr float MAX_DELTA_X = 25;

  // The two faces of the sheet: the one seen on the right, and the one seen on the left.
  std::vector<engine::Ref<engine::SceneObject>> pages;
  PageSides pageSide = PageSides::Front;
  engine::Ref<TPageOrganizer> organizer;
  engine::Ref<engine::Panel> panel;  // nullptr: the panel on the same object

  float Angle() const { return angle; }
  void SetSide(PageSides side);
  void TurnAutomatically();
  void LockPageTurn(bool lock) { lockPageTurn = lock; }
  // Keeps the player from turning the sheet.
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
  // Distance that the sheet has followed the finger, and distance still to follow.
  float dragDeltaX = 0, spareDeltaX = 0;
  float angle = 0;  // in degrees; 0 at rest, 180 on the other side
  bool autoTurn = false;
  int pageIndex = 0;  // index of the visible face
  bool disablePageTurn = false, lockPageTurn = false;
  bool isPrepared_ = false;
};
