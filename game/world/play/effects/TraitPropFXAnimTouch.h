#pragma once

#include "game/world/play/effects/TraitPropFXTouch.h"

// Answers a touch with one clip.
class TraitPropFXAnimTouch final : public TraitPropFXTouch {
 public:
  // Returns the clip's length in seconds.
  float PlayTouch();

  std::vector<ConditionalAnimClip> touchClips;

 private:
  void Answer() override { StopAfter(PlayTouch()); }
};
