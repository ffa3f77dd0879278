#pragma once

#include "engine/scene/Component.h"

namespace engine {
class AnimationState;
}

// Continues an animation of the town where it was when the player went indoors, instead of starting it again.
class OutdoorAnimationKeeper final : public engine::Component {
 public:
  void SaveAnimationPlayback();
  void RestoreAnimationPlayback();

  void Start() override;
  void Update() override { SaveAnimationPlayback(); }
  void OnEnable() override { RestoreAnimationPlayback(); }

  bool playAutomatically = false;

 private:
  engine::Ref<engine::AnimationState> currentAnimState_;  // nullptr if there is no clip to continue
  float currentAnimPlayTime_ = 0;                         // in lengths of the clip
};
