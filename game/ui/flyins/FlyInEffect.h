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

// An icon that shows something coming in or going out, and then removes itself. The counter that it concerns stands
// still for as long as the effect holds its id. Whoever spawns one fills it in the same frame, and forgets it.
class FlyInEffect : public engine::Component {
 public:
  // From its template, at a place under its anchor. Nothing when it cannot be shown.
  template <class T>
  static T* Spawn(std::string_view templateName, const engine::Vector3& localPosition = {}) {
    return dynamic_cast<T*>(SpawnAny(templateName, localPosition));
  }

  // From now on it holds that id, or a new one for 0. Gives the id.
  std::int64_t HoldFX(std::int64_t given = 0);
  void SetFinalizeHandler(Core::Action<> handler) { finalizeHandler = std::move(handler); }

  void OnDisable() override;
  void OnDestroy() override { ReleaseFX(); }

  engine::EaseType accelCurveType = engine::EaseType::linear;
  float speed = 1;  // parts of the way in a second
  engine::Curve scaleCurve;
  float scaleSpeed = 1;
  float startDelayInSec = 0;
  // It ends this much before the end of its way, and stays for as many seconds. The sign does not matter.
  float finalizeTimeOffset = 0;
  std::int64_t fxID = 0;  // 0 for none
  engine::Ref<engine::SceneObject> iconTransform;
  Core::Action<> finalizeHandler;

 protected:
  // A frame further, from 0 to 1.
  static float Advance(float progress, float perSecond);
  float Stay() const;
  // Lets the counter go on; the second also tells the spawner.
  void ReleaseFX();
  void Finish();

  // Each does nothing for a child that the template does not have.
  void ShowChild(std::string_view path, bool shown = true) const;
  void PlayChild(std::string_view path) const;
  void SetChildText(std::string_view path, std::string text) const;
  void SetChildTexture(std::string_view path, std::shared_ptr<engine::Texture> texture) const;

 private:
  static FlyInEffect* SpawnAny(std::string_view templateName, const engine::Vector3& localPosition);
};
