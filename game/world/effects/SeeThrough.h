#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <vector>

class VFXSelect;
namespace engine {
class Material;
class Renderer;
}  // namespace engine

// Fades its object out while Hide() is called again and again, and then fades it in. Used for things in the camera's
// way. Does nothing before the first Hide().
class SeeThrough : public engine::Component {
 public:
  enum class STATE { E_OPAQUE = 0, E_TRANSPARENT = 1 };

  static constexpr float minAlphaValue = 0.2f, maxAlphaValue = 1;
  static constexpr float changeSpeed = 3;      // usual change of alpha per second while fading out
  static constexpr float HiddenPeriod = 0.1f;  // seconds that one call of Hide() usually lasts

  void Hide();
  bool IsHidden() const { return state == STATE::E_TRANSPARENT; }

  STATE state = STATE::E_OPAQUE;
  float alpha = maxAlphaValue;
  bool hide = false;

 protected:
  // Returns the renderer's own materials, or an empty list before the first Hide().
  std::vector<std::shared_ptr<engine::Material>> Materials() const;
  // Whether the player has selected the thing. It is not faded out then.
  bool IsSelected() const;
  float Cutoff() const;
  // Counts this frame. Returns true if more than `period` seconds have passed since Hide() or since it last returned
  // true.
  bool CheckAutoUnhide(float period);

  engine::Ref<engine::Renderer> renderer_;

 private:
  engine::Ref<VFXSelect> cachedVfxSelect_;
  float checkAutoUnhideTime_ = 0;
};
