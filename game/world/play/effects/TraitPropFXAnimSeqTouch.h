#pragma once

#include "game/world/play/effects/TraitPropFXTouch.h"

struct ConditionalAnimSeq {
  std::string beginClip, holdClip;
  float holdTime = 0;  // 0 for the length of the clip
  std::string endClip, selectIf;
};

// Answers a touch with three clips: a lid opens, stays open for a while, and closes.
class TraitPropFXAnimSeqTouch final : public TraitPropFXTouch {
 public:
  void Stop() override;
  // Gives the clip's length.
  float PlayClip(const std::string& clipName) { return StartClip(anim.Get(), clipName, "touchClip"); }

  std::vector<ConditionalAnimSeq> touchSeqs;

 private:
  void Answer() override;
  engine::Routine RunSequence(ConditionalAnimSeq sequence);
};
