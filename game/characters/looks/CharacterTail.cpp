/*
 * Plays on a tail the clip that matches the movement of its wearer. OnLoadPool() finds the wearer,
 * loads clips if needed and asks for the idle clip. From then on Update() compares the wearer's
 * state with lastAnimState and calls PlayAnim() on a change. OnFreePool() drops the wearer, which
 * makes Update() idle until the tail is used again.
 */
#include "game/characters/looks/CharacterTail.h"

#include "engine/animation/Animation.h"
#include "engine/platform/log/Log.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "game/characters/CharacterBase.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/traits/marks/CharacterTraits.h"

static const engine::Declares<CharacterTail> declaredCharacterTail("CharacterTail");

void CharacterTail::OnLoadPool() {
  actor = GetComponentInParent<CharacterBase>(true);
  auto* trait = GetComponent<TraitCharacterTail>();
  if (!actor || !trait) return;
  // The clips of the last wearer may be those of the other gender.
  bool hasOtherWearer = std::exchange(gender, actor->Gender) != actor->Gender;
  meshRenderer = GetComponentInChildren<engine::SkinnedMeshRenderer>(true);
  tailAnim = GOHelper::GetOrAddComponent<engine::Animation>(object);
  if (tailAnim->States().empty() || hasOtherWearer) LoadClips(*trait);
  // Matches the idle clip requested below. If the wearer is already running, the next Update()
  // sees the difference and switches.
  lastAnimState = CharacterAnimState::Idle;
  PlayAnim("idle01");
}

// A negative bundleNumber takes the set from bundle 0 of the character animations, any other
// number from "Animations/" in that equipment bundle.
void CharacterTail::LoadClips(const TraitCharacterTail& trait) {
  auto set = trait.bundleNumber < 0
                 ? ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::CharacterAnimation, 0, trait.animSetName)
                 : ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::CharacterEquipment, trait.bundleNumber,
                                              "Animations/" + trait.animSetName);
  auto* clips = set ? set->Root().GetComponent<engine::Animation>() : nullptr;
  if (clips) CharacterBase::CopyAnims(tailAnim.Get(), clips, gender, &clipNames);
}

void CharacterTail::PlayAnim(std::string_view clip) {
  constexpr float kFadeSeconds = 0.3f;
  auto mapped = clipNames.find(CharacterBase::GetShortAnimName(gender, clip));
  if (!tailAnim || mapped == clipNames.end()) return engine::LogWarning("No clip - {}", clip);
  const engine::AnimationState* state = tailAnim->State(mapped->second);
  // While something plays, only a looping clip or one still at its start is faded in, so a clip
  // that runs once and is under way is not begun again.
  if (!tailAnim->IsPlaying()) {
    tailAnim->Play(state ? mapped->second : std::string(clip));
  } else if (state && (state->wrapMode == engine::WrapMode::Loop || state->time == 0)) {
    tailAnim->CrossFade(mapped->second, kFadeSeconds);
  }
}

void CharacterTail::Update() {
  if (!actor || !tailAnim || actor->currentAnimState == lastAnimState) return;
  using enum CharacterAnimState;
  lastAnimState = actor->currentAnimState;
  PlayAnim(lastAnimState == Run ? "run01" : lastAnimState == Walk ? "walk01" : "idle01");
  if (lastAnimState == Idle && meshRenderer) meshRenderer->SetEnabled(!actor->IsOccupyingProp());
}
