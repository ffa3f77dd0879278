/*
 * Animates figures with clips borrowed from a prefab. Start() runs Prepare(), which finds or
 * creates the Animation, copies the clips of `animSet` into it and then calls OnClipsReady(). From
 * there SetupAnimationSequence plays its list for as long as it has entries, while SetupAnimation
 * offers a base clip and single clips that return to it. The Animation may still be missing after
 * Prepare(), so the methods that play clips check for it.
 */
#include "game/characters/looks/SetupAnimation.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "game/characters/looks/EquipParts.h"
#include "game/foundation/scene/GetOrAddComponent.h"

using engine::Animation;

static const engine::Declares<SetupAnimation> declaredSetupAnimation("SetupAnimation", [](auto& d) {
  d.Field("animation", &SetupAnimation::animation);
  d.Field("animSet", &SetupAnimation::animSet);
  d.Field("playClip", &SetupAnimation::playClip);
});

static const engine::DeclaresRecord<SetupAnimationSequence::ClipInfo> declaredClipInfo("ClipInfo", [](auto& d) {
  d.Field("clipName", &SetupAnimationSequence::ClipInfo::clipName);
  d.Field("time", &SetupAnimationSequence::ClipInfo::time);
});

static const engine::Declares<SetupAnimationSequence> declaredSetupAnimationSequence(
    "SetupAnimationSequence", [](auto& d) {
      d.Field("animation", &SetupAnimationSequence::animation);
      d.Field("animSet", &SetupAnimationSequence::animSet);
      d.Field("playClips", &SetupAnimationSequence::playClips);
      d.Field("random", &SetupAnimationSequence::random);
    });

void FigureAnimation::Start() { StartRoutine(Prepare()); }

engine::Routine FigureAnimation::Prepare() {
  // Lets EquipParts::Start() build the skeleton first, whichever component starts earlier. Without
  // the wait BoneParent() could still be null.
  co_yield nullptr;
  if (!animation) animation = GetComponent<Animation>();
  auto* parts = GetComponent<EquipParts>();
  // The skeleton is the last choice, after an assigned Animation and one on this object.
  if (!animation && parts && parts->BoneParent())
    animation = GOHelper::GetOrAddComponent<Animation>(parts->BoneParent());
  auto* set = animSet ? animSet->Root().GetComponent<Animation>() : nullptr;
  if (animation && set) {
    // Clips keep the names they have in the set, since they are looked up by those names later.
    for (const engine::AnimationState* state : set->States()) animation->AddClip(state->Clip(), state->Name());
  }
  OnClipsReady();
}

void SetupAnimation::ResetPlay() {
  if (animation) animation->Play(playClip);
}

void SetupAnimation::ResetCrossFade() {
  if (animation) animation->CrossFade(playClip, 0.3f);
}

// An unknown clip is ignored and the current one goes on. A clip of 2 seconds hands over to
// playClip after 2 seconds.
void SetupAnimation::PlayOnce(std::string_view clip) {
  const engine::AnimationState* state = animation ? animation->State(std::string(clip)) : nullptr;
  if (!state) return;
  animation->Play(state->Name());
  // The end of an earlier clip must not cut this one short.
  StopAllRoutines();
  StartRoutine(ResetAfter(state->Length()));
}

engine::Routine SetupAnimation::ResetAfter(float seconds) {
  co_yield engine::WaitForSeconds(seconds);
  ResetPlay();
}

void SetupAnimationSequence::OnClipsReady() { StartRoutine(PlaySequence()); }

engine::Routine SetupAnimationSequence::PlaySequence() {
  constexpr float kFadeSeconds = 0.2f;
  for (int index = 0; !playClips.empty();) {
    // Counted anew in each round, because the list may change during a wait. An empty list ends
    // the routine.
    int count = static_cast<int>(playClips.size());
    // The ordered walk wraps around: of three clips, index 2 is followed by 0. A random pick may
    // repeat the same clip.
    index = random ? engine::RandomRange(0, count) : (index + 1) % count;
    const ClipInfo& next = playClips[static_cast<std::size_t>(index)];
    const engine::AnimationState* state = animation ? animation->State(next.clipName) : nullptr;
    if (!state) {
      // Without this wait, a list with no playable clip would spin here forever and freeze the
      // program.
      co_yield nullptr;
      continue;
    }
    animation->CrossFade(next.clipName, kFadeSeconds);
    bool playsOnce = state->wrapMode == engine::WrapMode::Once || state->wrapMode == engine::WrapMode::Default;
    // The next fade starts while a one-shot clip still has 0.2 seconds left: one of 1.5 seconds is
    // waited for 1.3. Clips with other wrap modes have no natural end, so they get a random time
    // from the entry's range.
    co_yield engine::WaitForSeconds(playsOnce ? state->Length() - kFadeSeconds
                                              : engine::RandomRange(next.time.x, next.time.y));
  }
}
