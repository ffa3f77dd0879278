/*
 * Holds what the flying icons have in common: spawning from a template, the id that makes the HUD
 * counter wait, the end of the effect, and helpers for the template's children. An id taken in
 * HoldFX() is given back by Finish() or, if the effect is removed early, by OnDestroy(). Both go
 * through ReleaseFX(), which clears fxID, so the id is not given back twice.
 */
#include "game/ui/flyins/FlyInEffect.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/WidgetManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

// Lists the tuning values. Running state such as fxID and finalizeHandler is left out.
static const engine::Declares<FlyInEffect> declaredFlyInEffect("FlyInEffect", [](auto& type) {
  type.Field("accelCurveType", &FlyInEffect::accelCurveType);
  type.Field("speed", &FlyInEffect::speed);
  type.Field("scaleCurve", &FlyInEffect::scaleCurve);
  type.Field("scaleSpeed", &FlyInEffect::scaleSpeed);
  type.Field("startDelayInSec", &FlyInEffect::startDelayInSec);
  type.Field("finalizeTimeOffset", &FlyInEffect::finalizeTimeOffset);
});

FlyInEffect* FlyInEffect::SpawnAny(std::string_view templateName, const engine::Vector3& localPosition) {
  engine::SceneObject* made = WidgetManager::Instance().Spawn(templateName);
  if (!made) return nullptr;
  // On an inactive object the effect would never start, and so never end.
  auto* effect = made->IsActive() ? made->GetComponent<FlyInEffect>() : nullptr;
  if (effect) {
    made->SetLocalPosition(localPosition);
  } else {
    // Also reached when the template has no FlyInEffect, so a failed spawn leaves no object
    // behind.
    made->Destroy();
  }
  return effect;
}

// A given id is not assigned again here, yet ReleaseFX() unassigns it just like a new one.
std::int64_t FlyInEffect::HoldFX(std::int64_t given) {
  return fxID = given != 0 ? given : AssetChangesetManager::Instance().AssignFX();
}

// Removes the effect when its object is switched off, because that ends its routine.
void FlyInEffect::OnDisable() {
  // Destroying the object leads to OnDestroy(), which releases the id. The finalize handler is not
  // called on this way out.
  if (!object->IsActive()) object->Destroy();
}

void FlyInEffect::ReleaseFX() {
  if (std::int64_t id = std::exchange(fxID, 0)) AssetChangesetManager::Instance().UnassignFX(id);
}

// The id is released first, so the handler already sees fxID as 0. The handler is taken out of its
// field before the call, so a second Finish() does not run it again.
void FlyInEffect::Finish() {
  ReleaseFX();
  if (auto handler = std::exchange(finalizeHandler, {})) handler();
}

// At 0.02 seconds per frame and a rate of 2, progress 0.5 becomes 0.54, and 0.98 stops at 1
// instead of 1.02.
float FlyInEffect::Advance(float progress, float perSecond) {
  return std::clamp(progress + engine::Clock::DeltaTime() * perSecond, 0.0f, 1.0f);
}

float FlyInEffect::Stay() const { return std::abs(finalizeTimeOffset); }

// A missing child and a missing component both give nullptr, so callers need a single check.
template <class T>
static T* PartAt(const engine::SceneObject* root, std::string_view path) {
  engine::SceneObject* child = root->Find(path);
  return child ? child->GetComponent<T>() : nullptr;
}

void FlyInEffect::ShowChild(std::string_view path, bool shown) const {
  if (engine::SceneObject* child = object->Find(path)) child->SetActive(shown);
}

void FlyInEffect::PlayChild(std::string_view path) const {
  ShowChild(path);
  if (auto* animation = PartAt<engine::SpriteAnimation>(object, path)) animation->Play();
}

void FlyInEffect::SetChildText(std::string_view path, std::string text) const {
  if (auto* label = PartAt<engine::Label>(object, path)) label->text = std::move(text);
}

void FlyInEffect::SetChildTexture(std::string_view path, std::shared_ptr<engine::Texture> texture) const {
  if (auto* picture = PartAt<engine::TextureWidget>(object, path)) picture->texture = std::move(texture);
}
