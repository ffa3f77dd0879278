#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Easing.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
}

// An icon that shows a gain or an expense and then removes itself. The counter in the HUD waits while the effect holds
// an id (see HoldFX). Set the effect up in the frame in which it is spawned, and keep no pointer to it.
class FlyInEffect : public engine::Component {
 public:
  // Creates the effect from its template, at a position relative to its anchor. Returns nullptr if it cannot be shown.
  template <class T>
  static T* Spawn(std::string_view templateName, const engine::Vector3& localPosition = {}) {
    return dynamic_cast<T*>(SpawnAny(templateName, localPosition));
  }

  // Makes the effect hold the id `given`, or a new one if that is 0. Returns the id.
  std::int64_t HoldFX(std::int64_t given = 0);
  void SetFinalizeHandler(Core::Action<> handler) { finalizeHandler = std::move(handler); }

  void OnDisable() override;
  void OnDestroy() override { ReleaseFX(); }

  engine::EaseType accelCurveType = engine::EaseType::linear;
  float speed = 1;  // share of the way per second
  engine::Curve scaleCurve;
  float scaleSpeed = 1;
  float startDelayInSec = 0;
  // The flight ends early by this share of the way. The effect then stays there for the same number of seconds. The
  // sign does not matter.
  float finalizeTimeOffset = 0;
  std::int64_t fxID = 0;  // 0 if the effect holds no id
  engine::Ref<engine::SceneObject> iconTransform;
  Core::Action<> finalizeHandler;

 protected:
  // Returns the progress after this frame, from 0 to 1.
  static float Advance(float progress, float perSecond);
  float Stay() const;
  // ReleaseFX() lets the counter change. Finish() does the same and calls the spawner's handler.
  void ReleaseFX();
  void Finish();

  // These functions do nothing if the template does not have the child.
  void ShowChild(std::string_view path, bool shown = true) const;
  void PlayChild(std::string_view path) const;
  void SetChildText(std::string_view path, std::string text) const;
  void SetChildTexture(std::string_view path, std::shared_ptr<engine::Texture> texture) const;

 private:
  static FlyInEffect* SpawnAny(std::string_view templateName, const engine::Vector3& localPosition);
};
