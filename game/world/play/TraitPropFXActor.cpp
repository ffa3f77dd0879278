/*
 * Plays a prop's start, idle and end clips for a place, as steps in the object's shared queue.
 * StartPlace() leads to the idle step by itself, IdlePlace() enters there directly, and EndPlace()
 * lets the idle cycle finish before the end clip. A stop count for the place is copied into the
 * start and idle steps, and EndPlace() raises it, which makes older steps give up. The steps take
 * PropPlay by value, so they do not depend on the caller's copy while they wait.
 */
#include "game/world/play/TraitPropFXActor.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Furniture.h"

static const engine::DeclaresRecord<TraitPropFXActor::PropPlay> declaredPropPlay("PropPlay", [](auto& type) {
  type.Field("loopIdle", &TraitPropFXActor::PropPlay::loopIdle);
  type.Field("anim", &TraitPropFXActor::PropPlay::anim);
  type.Field("startClip", &TraitPropFXActor::PropPlay::startClip);
  type.Field("idleClip", &TraitPropFXActor::PropPlay::idleClip);
  type.Field("endClip", &TraitPropFXActor::PropPlay::endClip);
});
static const engine::Declares<TraitPropFXActor, TraitPropFX> declaredTraitPropFXActor(
    "TraitPropFXActor", [](auto& type) { type.Field("actionPoint", &TraitPropFXActor::actionPoint); });

// The kind of prop decides which design table gives the bundle number. A missing design or an
// unlisted kind adds no clips but still returns true.
bool TraitPropFXActor::LoadAnimSet(CharacterBase* actor, const std::string& animSet, bool knowsCraftStations) const {
  if (animSet.empty()) return true;
  const auto* identity = GetComponentInParent<Identity>(true);
  if (!identity) return false;
  auto addFrom = [&](E_BUNDLE_TYPE type, const auto& table) {
    if (auto design = table->Item(identity->refID)) actor->AddAnimSet(type, design->BundleNumber(), animSet);
  };
  switch (identity->ID().Type()) {
    case IdentifierType::FieldDeco:
      addFrom(E_BUNDLE_TYPE::FieldDeco, Designs().Artifact);
      break;
    case IdentifierType::Furniture:
      addFrom(E_BUNDLE_TYPE::Furniture, Designs().Furniture);
      break;
    case IdentifierType::Facility:
      // Facilities have their own design table, but their clips are added under the bundle type of
      // field decorations.
      addFrom(E_BUNDLE_TYPE::FieldDeco, Designs().Facility);
      break;
    case IdentifierType::CraftMaking:
      if (knowsCraftStations) actor->AddAnimSet(E_BUNDLE_TYPE::CharacterAnimation, 0, animSet);
      break;
    default:
      break;
  }
  return true;
}

float TraitPropFXActor::StartRepeatedClip(engine::Animation* animation, const std::string& clipName,
                                          std::string_view field) const {
  constexpr float kShortest = 0.3f;
  float length = StartClip(animation, clipName, field);
  // A clip that exists counts for at least 0.3 seconds: one of 0.1 gives 0.3, and one of 2 gives
  // 2. So 0 can only mean that there is no clip, even if an existing clip has no length.
  return animation && animation->State(clipName) ? std::max(length, kShortest) : 0;
}

float TraitPropFXActor::RestOfCycle(engine::Animation* animation, const std::string& clipName) {
  const engine::AnimationState* state = animation ? animation->State(clipName) : nullptr;
  if (!state || !animation->IsPlaying(clipName)) return 0;
  // Normalized time counts whole cycles. At 2.25 in a clip of 2 seconds, the rest is (3 - 2.25) *
  // 2 = 1.5 seconds; exactly on a whole number it is 0.
  return (std::ceil(state->NormalizedTime()) - state->NormalizedTime()) * state->Length();
}

void TraitPropFXActor::StartPlace(int place, const PropPlay& play) {
  TraitPropFX::Play();
  // The start clip begins now, when the arguments are evaluated; only the wait for its length goes
  // through the queue.
  Queue().Enqueue(RunStartWait(place, play, StartClip(play.anim.Get(), play.startClip, "startClip"), stops_[place]));
}

void TraitPropFXActor::IdlePlace(int place, const PropPlay& play) {
  TraitPropFX::Play();
  Queue().Enqueue(RunIdle(place, play, stops_[place]));
}

void TraitPropFXActor::EndPlace(int place, const PropPlay& play) {
  // Raised before the end is queued. If the count goes from 0 to 1, a waiting idle step that
  // carries 0 does nothing.
  stops_[place]++;
  Queue().Enqueue(RunEnd(play));
}

engine::Routine TraitPropFXActor::RunStartWait(int place, PropPlay play, float seconds, unsigned stops) {
  co_yield engine::WaitForSeconds(seconds);
  if (stops == stops_[place]) Queue().Enqueue(RunIdle(place, play, stops));
}

engine::Routine TraitPropFXActor::RunIdle(int place, PropPlay play, unsigned stops) {
  if (!play.idleClip.empty()) {
    co_yield nullptr;
    // The place may have been stopped during the frame of waiting, so the count is compared again
    // before the clip starts.
    if (stops != stops_[place]) co_return;
    std::string clip = play.idleClip;
    // The version for the actor's gender is tried only if the prop has no clip of the plain name.
    // If neither exists, the plain name is kept and appears in the log.
    if (play.anim && !play.anim->State(clip)) {
      std::string forGender = CharacterBase::GetShortAnimName(actorGender, clip);
      if (play.anim->State(forGender)) clip = forGender;
    }
    if (float seconds = StartRepeatedClip(play.anim.Get(), clip, "idleClip")) co_yield engine::WaitForSeconds(seconds);
  }
  // Without an idle clip and without looping, the play ends here at once. Stop() is virtual, so a
  // subclass decides how.
  if (!play.loopIdle && stops == stops_[place]) Stop();
}

engine::Routine TraitPropFXActor::RunEnd(PropPlay play) {
  if (play.anim) {
    if (float rest = RestOfCycle(play.anim.Get(), play.idleClip)) co_yield engine::WaitForSeconds(rest);
    co_yield engine::WaitForSeconds(StartClip(play.anim.Get(), play.endClip, "endClip"));
  }
  // Calls the base version by name, so the end is announced without entering a subclass's Stop()
  // again.
  TraitPropFX::Stop();
}
