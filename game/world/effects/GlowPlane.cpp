/*
 * Sets the size and tint of a halo by its distance from playerTransform. Start() records the
 * halo's place, full scale and material, so later moves of the object are not followed. Update()
 * works from these values, and the visibility callbacks switch it on and off.
 */
#include "game/world/effects/GlowPlane.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/world/helpers/MathFunctions.h"

static const engine::Declares<GlowPlane> declaredGlowPlane("GlowPlane", [](auto& type) {
  type.Field("playerTransform", &GlowPlane::playerTransform);
  type.Field("minGlow", &GlowPlane::minGlow);
  type.Field("maxGlow", &GlowPlane::maxGlow);
  type.Field("glowColor", &GlowPlane::glowColor);
  type.Operation("OnBecameVisible", &GlowPlane::OnBecameVisible);
  type.Operation("OnBecameInvisible", &GlowPlane::OnBecameInvisible);
});

void GlowPlane::Start() {
  if (engine::Camera* camera = playerTransform ? nullptr : engine::Camera::Main()) playerTransform = camera->object;
  pos_ = object->Position();
  scale_ = object->LocalScale();
  auto* renderer = GetComponent<engine::Renderer>();
  if (renderer) mat_ = renderer->Material();
  // OnBecameVisible is not called again for a renderer that was drawn before this start.
  SetEnabled(renderer && renderer->IsVisible());
}

void GlowPlane::Update() {
  if (!playerTransform) return;
  float distance = MathFunctions::GetLogicPosByPhysicPos(playerTransform->Position() - pos_).Length();

  // At distance 0 each axis has the scale minGlow; at distance 2 the halo is 70% of the way to its
  // full scale.
  engine::Vector3 scale = engine::Lerp(engine::Vector3::One() * minGlow, scale_, distance * 0.35f);
  if (scale != object->LocalScale()) object->SetLocalScale(scale);

  // With the default limits, distance 1 gives 0.1, which is raised to 0.2; 4 gives 0.4; 8 gives
  // 0.8, which is cut to 0.5.
  float glow = engine::Clamp(distance * 0.1f, minGlow, maxGlow);
  engine::Color color = glowColor * engine::Color{glow, glow, glow, glow};
  // The material is written only when the colour changes. currentColor_ is empty at first, so the
  // first colour is sent.
  if (!mat_ || color == currentColor_) return;
  mat_->Set("_TintColor", color);
  currentColor_ = color;
}
