#pragma once

#include "engine/scene/Component.h"

namespace engine {
class AnimationState;
}

// Lets an animation of the town go on where it was when the player went indoors, instead of beginning again.
class OutdoorAnimationKeeper final : public engine::Component {
 public:
  void SaveAnimationPlayback();
  void RestoreAnimationPlayback();

  void Start() override;
  void Update() override { SaveAnimationPlayback(); }
  void OnEnable() override { RestoreAnimationPlayback(); }

  bool playAutomatically = false;

 private:
  engine::Ref<engine::AnimationState> currentAnimState_;  // given up once its clip has ended
  float currentAnimPlayTime_ = 0;                         // in lengths
};
