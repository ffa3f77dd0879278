/*
 * Runs the effects of the tools in a character's hand. The InitAnimation() functions pass a list
 * of clip names to a shared helper, which prepares the animations of the item. The declarations
 * register some methods by name, so that they can be called when the body reaches the right
 * moment: the net spawns an effect, the spray switches its particles, and the pot starts a jet
 * that Update() then advances.
 */
#include "game/characters/displays/Tools.h"

#include "engine/animation/Animation.h"
#include "engine/math/Numbers.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/world/helpers/GOHelper.h"

using engine::SceneObject;

static const engine::Declares<Net> declaredNet("Net",
                                               [](auto& d) { d.Operation("PlayNetEffect", &Net::PlayNetEffect); });
static const engine::Declares<SlingShot> declaredSlingShot("SlingShot");
static const engine::Declares<Spray> declaredSpray("Spray", [](auto& d) {
  d.Operation("OnReady", &Spray::OnReady);
  d.Operation("OnReturn", &Spray::OnReturn);
});
static const engine::Declares<Pot> declaredPot("Pot", [](auto& d) { d.Operation("OnSpray", &Pot::OnSpray); });

void ToolAnimation::InitAnimation(SceneObject& item, std::span<const char* const> clips) {
  // The animation on the item itself is the source of the clips. Without it the moving parts are
  // not prepared either.
  auto* own = item.GetComponent<engine::Animation>();
  if (!own) return;
  own->playAutomatically = false;
  own->SetCulling(engine::Animation::Culling::BasedOnRenderers);
  for (auto* animation : item.GetComponentsInChildren<engine::Animation>()) {
    for (const char* name : clips) {
      // Names that the item has no clip for are skipped, so a list may name more clips than a tool
      // has.
      if (auto* state = own->State(name); state && animation != own) animation->AddClip(state->Clip(), name);
    }
    for (engine::AnimationState* state : animation->States()) state->speed = 1;
  }
}

void Net::InitAnimation(SceneObject& item) {
  constexpr const char* kClips[] = {"aim01", "looping01", "idle01", "walk01", "run01", "fire01", "nice01", "storage01"};
  ToolAnimation::InitAnimation(item, kClips);
}

void Net::PlayNetEffect(bool) {
  // Removes the effect before it, so that quick swings do not pile up effects.
  if (effect0) effect0->Destroy();
  // Has no parent, so the effect stays where the net was while the net moves on.
  effect0 = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_butterflynetEffect0", nullptr);
  if (!effect0) return;
  effect0->SetPosition(object->Position());
  effect0->SetRotation(object->Rotation());
}

void SlingShot::InitAnimation(SceneObject& item) {
  constexpr const char* kClips[] = {"idle01", "aim01", "fire01", "fire", "looping01"};
  ToolAnimation::InitAnimation(item, kClips);
}

void SlingShot::Awake() {
  // The line has an object of its own, because the model may have a renderer already.
  targetLine = SceneObject::New("Target Line", object)->AddComponent<engine::LineRenderer>();
  targetLine->SetSharedMaterial(std::make_shared<engine::Material>("Particles/Additive"));
  targetLine->points.resize(2);
  targetLine->startWidth = targetLine->endWidth = 0.02f;
  targetLine->startColor = targetLine->endColor = {1, 0.5f, 0.5f, 0.5f};
}

void SlingShot::Update() {
  if (targetLine) targetLine->SetEnabled(false);
}

void Spray::Start() {
  particleEmitter = GetComponentInChildren<engine::ParticleSystem>();
  // Keeps the spray quiet until OnReady(), however the particle system is set up.
  Emit(false);
}

void Spray::Emit(bool on) {
  if (particleEmitter) particleEmitter->SetEmitting(on);
}

void Pot::OnSpray() {
  // A spray may begin before the first Update() after OnEnable(). The pending reset would then
  // stop the jet at once.
  isFresh_ = false;
  enable = true;
  elapsedTime = 0;
}

void Pot::Update() {
  constexpr int framePerSecond = 8, uCount = 8, vCount = 4, maxFrameCount = 20;
  // The exchange makes this reset run once for each time the can is enabled.
  if (std::exchange(isFresh_, false)) {
    enable = false;
    ShowJet(0, 0.125f);
  }
  if (!enable) return;
  elapsedTime += engine::Clock::DeltaTime();
  // The texture has 8 columns and 4 rows, shown at 8 pictures a second. After 1.25 seconds the
  // frame is 10, so column 2 and row 1 give the offset (0.25, 0.75). The jet ends when the frame
  // passes 20.
  int frame = engine::RoundToInt(elapsedTime * framePerSecond);
  enable = frame <= maxFrameCount;
  int column = frame % uCount, row = frame / uCount;
  if (enable) ShowJet(static_cast<float>(column) / uCount, 1 - static_cast<float>(row) / vCount);
}

void Pot::ShowJet(float u, float v) {
  SceneObject* jet = GOHelper::FindChild(object, "FX_spray");
  auto* renderer = jet ? jet->GetComponent<engine::Renderer>() : nullptr;
  if (auto material = renderer ? renderer->Material() : nullptr) material->SetTextureOffset("_MainTex", {u, v});
}
