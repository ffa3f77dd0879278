/*
 * Chooses a sequence by its conditions and plays its begin, hold and end clips in a queued routine
 * that waits for each of them. The routine ends the effect itself through Stop(), which also
 * clears the queue.
 */
#include "game/world/play/effects/TraitPropFXAnimSeqTouch.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/world/play/PropConditions.h"
#include "game/world/traits/TraitCoroutineQ.h"

static const engine::DeclaresRecord<ConditionalAnimSeq> declaredConditionalAnimSeq(
    "ConditionalAnimSeq", [](auto& type) {
      type.Field("beginClip", &ConditionalAnimSeq::beginClip);
      type.Field("holdClip", &ConditionalAnimSeq::holdClip);
      type.Field("holdTime", &ConditionalAnimSeq::holdTime);
      type.Field("endClip", &ConditionalAnimSeq::endClip);
      type.Field("selectIf", &ConditionalAnimSeq::selectIf);
    });
static const engine::Declares<TraitPropFXAnimSeqTouch, TraitPropFXTouch> declaredTraitPropFXAnimSeqTouch(
    "TraitPropFXAnimSeqTouch", [](auto& type) { type.Field("touchSeqs", &TraitPropFXAnimSeqTouch::touchSeqs); });

void TraitPropFXAnimSeqTouch::Stop() {
  TraitPropFXTouch::Stop();
  ClearQueue();
}

void TraitPropFXAnimSeqTouch::Answer() {
  const ConditionalAnimSeq* sequence = PropConditions::Select(touchSeqs);
  // Without a match an empty sequence runs: it skips the three clips but still reaches Stop(). The
  // routine takes its own copy, because the temporary is gone by the time it waits.
  QueueUntilStop(RunSequence(sequence ? *sequence : ConditionalAnimSeq{}));
}

engine::Routine TraitPropFXAnimSeqTouch::RunSequence(ConditionalAnimSeq sequence) {
  if (!sequence.beginClip.empty()) co_yield engine::WaitForSeconds(PlayClip(sequence.beginClip));
  if (!sequence.holdClip.empty()) {
    float length = PlayClip(sequence.holdClip);
    // For a clip of 2 seconds, a holdTime of 5 starts the end clip after 5 seconds, and a holdTime
    // of 0 after 2.
    co_yield engine::WaitForSeconds(sequence.holdTime > 0 ? sequence.holdTime : length);
  }
  if (!sequence.endClip.empty()) co_yield engine::WaitForSeconds(PlayClip(sequence.endClip));
  Stop();
}
