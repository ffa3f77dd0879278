/*
 * Gives an animation player its clips from a shared prefab, then switches between them and reports
 * how long to wait before the next.
 */
#include "game/world/animals/AnimalClips.h"

#include "engine/animation/Animation.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/assets/ResourceHelper.h"

bool AnimalClips::AddSet(engine::Animation& player, int bundleNumber, const std::string& setName) {
  // A player that already has clips is left alone, so repeated calls load nothing.
  if (!player.States().empty()) return false;
  auto set = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::Animal, bundleNumber, "Animations/" + setName);
  auto* clips = set ? set->Root().GetComponent<engine::Animation>() : nullptr;
  if (!clips) return false;
  for (const engine::AnimationState* state : clips->States()) player.AddClip(state->Clip(), state->Name());
  return true;
}

float AnimalClips::Change(engine::Animation& player, const std::string& clip, bool reset, float normalizedTime,
                          float crossFadeTime) {
  engine::AnimationState* state = player.State(clip);
  if (!state) return 0;
  if (normalizedTime > 0) state->SetNormalizedTime(normalizedTime);
  reset || !player.IsPlaying() ? player.Play(clip) : player.CrossFade(clip, crossFadeTime);
  // With a fade of 0.3, a 2-second clip that does not loop returns 1.7, so the next fade ends as
  // this clip does; a loop returns the full 2.
  return state->wrapMode == engine::WrapMode::Loop ? state->Length() : state->Length() - crossFadeTime;
}
