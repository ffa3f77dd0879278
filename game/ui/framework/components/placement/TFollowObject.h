#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/locators/HangingPlace.h"

#include <optional>

class PhysicalObject;
namespace engine {
class Widget;
}

// Keeps a pop-up, an arrow or a bubble on the screen above an object or a place in the town.
class TFollowObject final : public engine::Component {
 public:
  engine::SceneObject* Target() const { return targetT.Get(); }
  void SetTarget(engine::SceneObject* target);

  // The object that is shown and hidden. nullptr: this object.
  engine::Ref<engine::SceneObject> selfTarget;
  engine::Vector3 pos;           // a place in the town; used instead of the target unless it is zero
  float height = 2, side = 0;    // distance above the target, and along the x axis
  bool isPositionFixed = false;  // may leave the screen
  // A part of this object that stays completely on the screen and clear of the HUD while the target is at the edge.
  engine::Ref<engine::Widget> frame;
  // A part of this object that the player reads. It is shown and hidden with the target, and keeps clear of the HUD and
  // of other signs (see HangingPlace). It moves aside by at most its own width, or down onto the target itself. When it
  // moves aside, its child "Tail" is hidden, because it would point at a neighbour.
  engine::Ref<engine::Widget> sign;
  // Returns the target of the sign at this point of the screen, in pixels. Returns nullptr if there is no sign.
  static engine::SceneObject* FindTargetOfSign(engine::Vector2 screen);

  void UpdatePosition();
  void Show();
  void Hide();

  void OnEnable() override;
  void OnDisable() override;
  void Start() override;
  void Update() override;

 private:
  // Deselects the target when the camera has moved away from it. Otherwise the buttons for its actions would lie over
  // another object.
  void DeselectLostTarget();
  // Returns how far the sign has to move, or an empty optional if there is no room for it.
  std::optional<engine::Vector2> FindRoom(engine::Vector2 place);
  engine::Vector2 PlaceSign(engine::Vector2 place);

  engine::Ref<engine::SceneObject> targetT;
  engine::Ref<PhysicalObject> targetPO;
  HangingPlace room_{HangingPlace::Rank::Sign};
  engine::Vector2 shift_;  // offset of the sign from its usual place above the target
  float grown_ = 0;        // the scale of the sign, from 0 to 1
  double restsUntil_ = 0;  // the sign does not return before this time
  double staysUntil_ = 0;  // the sign stays at least until this time
  bool wasSeen_ = false;
};
