#pragma once

#include "engine/routine/Routine.h"
#include "game/world/traits/PoolableComponent.h"

#include <string>
#include <vector>

class TraitCoroutineQ;
namespace engine {
class Animation;
}

struct ConditionalAnimClip {
  std::string clipName, selectIf;
};

// An effect of a prop. It moves with a character who plays on it, answers a touch, or plays by itself now and then.
// When an effect starts or ends, all components of its object get the message "OnPropFXPlay" or "OnPropFXStop".
class TraitPropFX : public PoolableComponent {
 public:
  virtual void Play();
  virtual void Stop();
  void OnLoadPool() override;
  void OnFreePool() override;

  static const ConditionalAnimClip* SelectAnimClip(const std::vector<ConditionalAnimClip>& clips);

  // With `globalCoordination`, PropFXManager plays only one effect at a time of all that have the same `coordKey`.
  std::string coordKey;
  bool globalCoordination = false;

 protected:
  // Returns the queue in which the steps of all effects of this object run one after another.
  TraitCoroutineQ& Queue() const;
  // Empties the queue. Effects whose Stop() was still in the queue are stopped now, because they would play for ever
  // otherwise.
  void ClearQueue() const;
  // Queues steps, the last of which must call Stop().
  void QueueUntilStop(engine::Routine steps);
  // Queues a wait of that much real time, followed by Stop().
  void StopAfter(float seconds) { QueueUntilStop(WaitAndStop(seconds)); }
  // Lets PropFXManager start another effect with the same `coordKey`.
  void GiveUpTurn();
  // Plays a clip with its events. Returns its length in seconds, or 0 if `clipName` is empty or there is no such clip.
  // A missing clip is logged with `field`, the name of the field that asks for it.
  float StartClip(engine::Animation* animation, const std::string& clipName, std::string_view field) const;
  // Returns whether the prop's idle clips have to wait while this effect plays.
  static bool PausesIdle(const TraitPropFX* effect);

 private:
  engine::Routine WaitAndStop(float seconds);

  bool isStopQueued_ = false;
};
