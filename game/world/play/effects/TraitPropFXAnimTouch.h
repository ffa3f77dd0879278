#pragma once

#include "game/world/play/effects/TraitPropFXTouch.h"

// Answers a touch with one clip.
class TraitPropFXAnimTouch final : public TraitPropFXTouch {
 public:
  // Gives the clip's length.
  float PlayTouch();

  std::vector<ConditionalAnimClip> touchClips;

 private:
  void Answer() override { StopAfter(PlayTouch()); }
};
