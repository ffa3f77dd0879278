#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Ref.h"

#include <string>

namespace engine {
class Label;
class SceneObject;
class Sprite;
}  // namespace engine

// A short text that grows, rises over the screen and fades, on a dark strip: "Child/Message" on "Child/BG".
class RisingText {
 public:
  static constexpr float kSeconds = 2.5f;

  // Size, height and opacity of the text over time, in seconds.
  engine::Curve scaleCurve, yCurve, alphaCurve;

 protected:
  void FindParts(engine::SceneObject* object);
  // Shows the text as it looks `seconds` after its start.
  void Pose(float seconds) const;

  engine::Ref<engine::SceneObject> object_;
  engine::Ref<engine::SceneObject> translationT;
  engine::Ref<engine::Label> messageLabel;
  engine::Ref<engine::Sprite> background;
};
