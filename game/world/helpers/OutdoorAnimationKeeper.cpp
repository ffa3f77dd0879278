/*
 * Notes in each update how far the clip has played and, when the component is enabled again, plays
 * on from there. Until Start() has chosen a state, restoring does nothing.
 */
#include "game/world/helpers/OutdoorAnimationKeeper.h"

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationState.h"
#include "engine/scene/Declare.h"

static const engine::Declares<OutdoorAnimationKeeper> declaredAnimationKeeper("OutdoorAnimationKeeper", [](auto& type) {
  type.Field("playAutomatically", &OutdoorAnimationKeeper::playAutomatically);
});

void OutdoorAnimationKeeper::Start() {
  auto* anim = GetComponent<engine::Animation>();
  if (!anim) return;
  if (playAutomatically && anim->clip) currentAnimState_ = anim->State(anim->clip->ClipName());
  // From here on, starting the clip is left to this component.
  anim->playAutomatically = false;
  anim->Play();
}

void OutdoorAnimationKeeper::SaveAnimationPlayback() {
  if (currentAnimState_ && currentAnimState_->enabled) {
    currentAnimPlayTime_ = currentAnimState_->NormalizedTime();
  } else {
    // A clip that has stopped is forgotten, so enabling does not replay it.
    currentAnimState_ = nullptr;
  }
}

void OutdoorAnimationKeeper::RestoreAnimationPlayback() {
  if (!currentAnimState_) return;
  GetComponent<engine::Animation>()->Play();
  // Set after Play(), so that the saved place is the one that counts.
  currentAnimState_->SetNormalizedTime(currentAnimPlayTime_);
}
