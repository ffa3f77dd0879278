/*
 * Plays short effects for placing and finishing things, and runs the two animations that swap a
 * scaffold for a finished model. Sink() and Shrink() move both objects a little each frame until
 * both have reached their end values. They leave the scaffold changed, so Restore() has to follow
 * before it is used again.
 */
#include "game/world/construction/Construction.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/services/SoundManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/SelectVFX.h"

#include <fmt/format.h>

#include <algorithm>

using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr float kVeiledScale = 0.5f, kShrunkScale = 0.2f;
constexpr double kBeforeUnveiling = 0.1;  // seconds

void SetUniformScale(const Construction::Object& object, float scale) {
  if (object) object->SetLocalScale(Vector3::One() * scale);
}

void ShowScaffoldGround(SceneObject* scaffold, bool active) {
  if (SceneObject* ground = scaffold ? scaffold->Find("SRT") : nullptr) ground->SetActive(active);
}

}  // namespace

SceneObject* Construction::SpawnEffect(std::string_view name, const Vector3& position) {
  // GameManager::Scene must exist by now, because the effect is attached to its FXGroup.
  SceneObject* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, GameManager::Scene->FXGroup.Get());
  if (effect) effect->SetPosition(position);
  return effect;
}

void Construction::PlayDust(std::string_view name, const Vector3& position) {
  if (SceneObject* dust = SpawnEffect(name, position)) dust->Destroy(1);
}

void Construction::PlayFireworks(std::string_view name, const Vector3& position) {
  if (SceneObject* fireworks = SpawnEffect(name, position)) fireworks->Destroy(6);
}

std::string_view Construction::PlaceEffectByWidth(int width) {
  constexpr std::string_view kByWidth[] = {"FX_Place",     "FX_Place_1b1", "FX_Place_2b2", "FX_Place_3b3", "FX_Place",
                                           "FX_Place_5b5", "FX_Place_6b6", "FX_Place_6b6", "FX_Place_8b8"};
  // The width is the index, so 4 gives the plain FX_Place and 7 shares the effect of 6. Values
  // outside the table are clamped: 12 is treated as 8.
  return kByWidth[std::clamp(width, 0, 8)];
}

std::string Construction::RisingEffectByWidth(int width) {
  // Only 6 and 8 have names of their own. A width of 5 or 7 gives "FX_UnderConstruct_4b4_Doing".
  return fmt::format("FX_UnderConstruct_{0}b{0}_Doing", width == 6 || width == 8 ? width : 4);
}

void Construction::PlayCompleteSound(SceneObject* target) {
  if (target) SoundManager::Instance().PlayGameObject(-1, "3D-Construction-Complete", 0.8f, false, target);
}

void Construction::SetLocalHeight(SceneObject* part, float height) {
  if (part) part->SetLocalPosition({part->LocalPosition().x, height, part->LocalPosition().z});
}

// The references are taken by value because the routine outlives the call, and each use checks
// them, so either object may disappear on the way.
engine::Routine Construction::Sink(Object scaffold, Object model, Unveiling numbers) {
  SetUniformScale(model, kVeiledScale);
  SceneHelper::SelectVFX::PlayAnim(model.Get());
  co_yield engine::WaitForSeconds(kBeforeUnveiling);

  // Only the "DRT" part sinks, so the ground part is hidden beforehand.
  ShowScaffoldGround(scaffold.Get(), false);
  Object body = scaffold ? scaffold->Find("DRT") : nullptr;
  // Goes on until both movements are done. The clamping lets each reach its end value exactly;
  // depth and speeds must be positive, or the loop would not end as intended.
  for (float height = 0, scale = kVeiledScale; height > -numbers.depth || scale < 1;) {
    height = std::max(height - numbers.heightSpeed * engine::Clock::DeltaTime(), -numbers.depth);
    scale = std::min(scale + numbers.scaleUpSpeed * engine::Clock::DeltaTime(), 1.0f);
    SetLocalHeight(body.Get(), height);
    SetUniformScale(model, scale);
    co_yield nullptr;
  }
}

engine::Routine Construction::Shrink(Object scaffold, Object model, Unveiling numbers) {
  SetUniformScale(model, kVeiledScale);
  co_yield engine::WaitForSeconds(kBeforeUnveiling);
  SceneHelper::SelectVFX::PlayAnim(model.Get());

  // With scaleDownSpeed 0.9, scaleUpSpeed 0.5 and frames of 0.1 seconds, the scaffold would be at
  // 0.19 after nine frames and is held at 0.2, while the model is at 0.95 and needs a tenth.
  for (float left = 1, scale = kVeiledScale; left > kShrunkScale || scale < 1;) {
    left = std::max(left - numbers.scaleDownSpeed * engine::Clock::DeltaTime(), kShrunkScale);
    scale = std::min(scale + numbers.scaleUpSpeed * engine::Clock::DeltaTime(), 1.0f);
    SetUniformScale(scaffold, left);
    SetUniformScale(model, scale);
    co_yield nullptr;
  }
}

// Undoes the changes of both animations, so the caller need not know which one ran or how far it
// got.
void Construction::Restore(SceneObject* scaffold, SceneObject* model) {
  SetUniformScale(model, 1);
  SetUniformScale(scaffold, 1);
  ShowScaffoldGround(scaffold, true);
  if (SceneObject* body = scaffold ? scaffold->Find("DRT") : nullptr) body->SetLocalPosition({});
}
