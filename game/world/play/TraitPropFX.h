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

// Something that a prop does when it is asked to: it moves with whoever plays on it, answers a touch, or comes to life
// by itself now and then. The effects on one object hear of each other by "OnPropFXPlay" and "OnPropFXStop".
class TraitPropFX : public PoolableComponent {
 public:
  virtual void Play();
  virtual void Stop();
  void OnLoadPool() override;
  void OnFreePool() override;

  static const ConditionalAnimClip* SelectAnimClip(const std::vector<ConditionalAnimClip>& clips);

  // Of all the props in town that share a key, PropFXManager plays one at a time.
  std::string coordKey;
  bool globalCoordination = false;

 protected:
  // The steps of all effects of the object run one after another.
  TraitCoroutineQ& Queue() const;
  // An effect whose Stop was still in it stops now; it would be playing for ever otherwise.
  void ClearQueue() const;
  // Queues steps of which the last is Stop.
  void QueueUntilStop(engine::Routine steps);
  // Queues Stop for when so much real time has passed.
  void StopAfter(float seconds) { QueueUntilStop(WaitAndStop(seconds)); }
  // Lets the next prop of its group have a turn.
  void GiveUpTurn();
  // Plays a clip with its events and gives its length; 0 without a name. One that is missing is logged by its field.
  float StartClip(engine::Animation* animation, const std::string& clipName, std::string_view field) const;
  // Whether the prop's idle has to wait while that effect plays.
  static bool PausesIdle(const TraitPropFX* effect);

 private:
  engine::Routine WaitAndStop(float seconds);

  bool isStopQueued_ = false;
};
