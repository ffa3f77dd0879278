#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <vector>

class VFXSelect;
namespace engine {
class Material;
class Renderer;
}  // namespace engine

// What can get out of the camera's way: as long as Hide is called again and again it fades to a trace, and then it
// comes back. Until it is first hidden it costs nothing.
class SeeThrough : public engine::Component {
 public:
  enum class STATE { E_OPAQUE = 0, E_TRANSPARENT = 1 };

  static constexpr float minAlphaValue = 0.2f, maxAlphaValue = 1;
  static constexpr float changeSpeed = 3;      // of the fading out, a second
  static constexpr float HiddenPeriod = 0.1f;  // how long one Hide lasts

  void Hide();
  bool IsHidden() const { return state == STATE::E_TRANSPARENT; }

  STATE state = STATE::E_OPAQUE;
  float alpha = maxAlphaValue;
  bool hide = false;

 protected:
  // The renderer's own; none before the first Hide.
  std::vector<std::shared_ptr<engine::Material>> Materials() const;
  // What is selected stays solid.
  bool IsSelected() const;
  float Cutoff() const;
  // Counts the frame; true each time that the period is over.
  bool CheckAutoUnhide(float period);

  engine::Ref<engine::Renderer> renderer_;

 private:
  engine::Ref<VFXSelect> cachedVfxSelect_;
  float checkAutoUnhideTime_ = 0;
};
