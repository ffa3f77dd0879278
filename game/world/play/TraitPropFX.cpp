/*
 * Gives prop effects their common start and stop messages, their turn-taking through
 * PropFXManager, and one step queue per object. An effect joins the coordination when it is loaded
 * from the pool and leaves it when it is freed. Timed effects queue their own Stop(), and a flag
 * remembers this, so that clearing the shared queue can still end them.
 */
#include "game/world/play/TraitPropFX.h"

#include "engine/animation/Animation.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/world/play/PropConditions.h"
#include "game/world/play/PropFXManager.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "game/world/play/effects/TraitPropFXAnimTouch.h"
#include "game/world/play/events/TraitPropAnimEvents.h"
#include "game/world/traits/TraitCoroutineQ.h"

static const engine::DeclaresRecord<ConditionalAnimClip> declaredConditionalAnimClip(
    "ConditionalAnimClip", [](auto& type) {
      type.Field("clipName", &ConditionalAnimClip::clipName);
      type.Field("selectIf", &ConditionalAnimClip::selectIf);
    });
static const engine::Declares<TraitPropFX> declaredTraitPropFX("TraitPropFX", [](auto& type) {
  type.Field("coordKey", &TraitPropFX::coordKey);
  type.Field("globalCoordination", &TraitPropFX::globalCoordination);
});

void TraitPropFX::Play() { object->SendMessage("OnPropFXPlay", this); }
void TraitPropFX::Stop() {
  // Cleared before the message goes out, so a receiver that clears the queue does not stop this
  // effect a second time.
  isStopQueued_ = false;
  object->SendMessage("OnPropFXStop", this);
}

void TraitPropFX::OnLoadPool() {
  if (globalCoordination) PropFXManager::Instance().JoinCoordination(this);
}

void TraitPropFX::OnFreePool() {
  // A flag left over from this use would make ClearQueue() stop the effect in its next use.
  isStopQueued_ = false;
  if (globalCoordination) PropFXManager::Instance().UnjoinCoordination(this);
}

void TraitPropFX::GiveUpTurn() {
  if (globalCoordination) PropFXManager::Instance().SetInactive(this);
}

const ConditionalAnimClip* TraitPropFX::SelectAnimClip(const std::vector<ConditionalAnimClip>& clips) {
  return PropConditions::Select(clips);
}

TraitCoroutineQ& TraitPropFX::Queue() const { return *GOHelper::GetOrAddComponent<TraitCoroutineQ>(object); }

// The queue belongs to the object, so this also drops the steps of its other effects. The steps go
// first, and then the effects that were relying on them are stopped directly.
void TraitPropFX::ClearQueue() const {
  if (auto* queue = GetComponent<TraitCoroutineQ>()) queue->StopAll();
  for (TraitPropFX* effect : object->GetComponents<TraitPropFX>()) {
    if (effect->isStopQueued_) effect->Stop();
  }
}

void TraitPropFX::QueueUntilStop(engine::Routine steps) {
  isStopQueued_ = true;
  Queue().Enqueue(std::move(steps));
}

engine::Routine TraitPropFX::WaitAndStop(float seconds) {
  co_yield engine::WaitForRealSeconds(seconds);
  Stop();
}

float TraitPropFX::StartClip(engine::Animation* animation, const std::string& clipName, std::string_view field) const {
  // An empty name means that no clip is wanted, so it is not logged as missing.
  if (clipName.empty()) return 0;
  engine::AnimationState* state = animation ? animation->State(clipName) : nullptr;
  if (!state) {
    engine::LogError("[{}] AnimaitonClip not found. {}={}", object->Name(), field, clipName);
    return 0;
  }
  // The events are prepared before the clip starts. A prop without the events component just plays
  // the clip.
  if (auto* events = animation->GetComponent<TraitPropAnimEvents>()) events->PrepareEvent(*state->Clip());
  animation->Play(state->Name());
  return state->Length();
}

bool TraitPropFX::PausesIdle(const TraitPropFX* effect) {
  // A dynamic_cast of nullptr gives nullptr, so the answer for no effect is false.
  return dynamic_cast<const TraitPropFXActorPlay*>(effect) || dynamic_cast<const TraitPropFXActorCoPlay*>(effect) ||
         dynamic_cast<const TraitPropFXAnimTouch*>(effect);
}
