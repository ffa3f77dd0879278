/*
 * Holds the common part of fading. Hide() notes the request, restarts the timer and finds the
 * components; the protected helpers give derived classes what they need to change alpha and state,
 * which this code leaves alone.
 */
#include "game/world/effects/SeeThrough.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "game/world/effects/VFXSelect.h"

void SeeThrough::Hide() {
  hide = true;
  checkAutoUnhideTime_ = 0;
  // Looked up again while it is missing, because PlayGlowFX() adds a VFXSelect only when a thing
  // first glows.
  if (!cachedVfxSelect_) cachedVfxSelect_ = GetComponent<VFXSelect>();
  if (!renderer_) renderer_ = GetComponent<engine::Renderer>();
}

std::vector<std::shared_ptr<engine::Material>> SeeThrough::Materials() const {
  if (!renderer_) return {};
  auto materials = renderer_->Materials();
  std::erase(materials, nullptr);
  return materials;
}

bool SeeThrough::IsSelected() const { return cachedVfxSelect_ && cachedVfxSelect_->IsPlaying(); }

// Stays 0.05 below alpha, up to a half: 0.3 gives 0.25, and 1 gives 0.5.
float SeeThrough::Cutoff() const { return engine::Clamp(alpha - 0.05f, 0, 0.5f); }

bool SeeThrough::CheckAutoUnhide(float period) {
  checkAutoUnhideTime_ += engine::Clock::DeltaTime();
  if (checkAutoUnhideTime_ <= period) return false;
  checkAutoUnhideTime_ = 0;
  return true;
}
