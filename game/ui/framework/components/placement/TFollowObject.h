#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/locators/HangingPlace.h"

#include <optional>

class PhysicalObject;
namespace engine {
class Widget;
}

// Keeps a pop-up, an arrow or a bubble on the screen where something in the town is: over a thing, or over a place.
class TFollowObject final : public engine::Component {
 public:
  engine::SceneObject* Target() const { return targetT.Get(); }
  void SetTarget(engine::SceneObject* target);

  // What is shown and hidden; this object when none is given.
  engine::Ref<engine::SceneObject> selfTarget;
  engine::Vector3 pos;           // a place in the town; when it is not zero, it counts instead of the target
  float height = 2, side = 0;    // so far above the target, and along the x axis
  bool isPositionFixed = false;  // may leave the screen
  // A part of this object that stays on the screen as a whole, clear of the HUD, while its target is at the edge.
  engine::Ref<engine::Widget> frame;
  // A part of this object that is to be read: it comes and goes with its target and finds room beside the HUD and the
  // other signs (HangingPlace): at most its own width away, or over the target itself. When it has to give way it loses
  // its "Tail", which would point at the neighbour.
  engine::Ref<engine::Widget> sign;
  // What the sign under that point of the screen, in pixels, belongs to.
  static engine::SceneObject* FindTargetOfSign(engine::Vector2 screen);

  void UpdatePosition();
  void Show();
  void Hide();

  void OnEnable() override;
  void OnDisable() override;
  void Start() override;
  void Update() override;

 private:
  // What is offered for a thing goes when the camera has left that. It would lie over something else.
  void DeselectLostTarget();
  // Nothing when there is no room for the sign.
  std::optional<engine::Vector2> FindRoom(engine::Vector2 place);
  engine::Vector2 PlaceSign(engine::Vector2 place);

  engine::Ref<engine::SceneObject> targetT;
  engine::Ref<PhysicalObject> targetPO;
  HangingPlace room_{HangingPlace::Rank::Sign};
  engine::Vector2 shift_;  // of the sign, from over its target
  float grown_ = 0;        // the part of its size that the sign has
  double restsUntil_ = 0;  // it comes back no sooner
  double staysUntil_ = 0;  // and goes no sooner
  bool wasSeen_ = false;
};
