#pragma once

#include "game/world/play/effects/TraitPropFXTouch.h"

struct ConditionalAnimSeq {
  std::string beginClip, holdClip;
  float holdTime = 0;  // seconds; 0 for the length of the clip
  std::string endClip, selectIf;
};

// Answers a touch with three clips, such as a lid that opens, stays open for a while, and closes.
class TraitPropFXAnimSeqTouch final : public TraitPropFXTouch {
 public:
  void Stop() override;
  // Returns the clip's length in seconds.
  float PlayClip(const std::string& clipName) { return StartClip(anim.Get(), clipName, "touchClip"); }

  std::vector<ConditionalAnimSeq> touchSeqs;

 private:
  void Answer() override;
  engine::Routine RunSequence(ConditionalAnimSeq sequence);
};
