#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

class TraitPropActionPoint;
namespace engine {
class AnimationClip;
}

// Lists what happens at which moment of a prop's clips. It belongs on the object with the animation. The components of
// TraitPropAnimEventActions.h on the same object carry out the actions, each for the targets that have the row's id.
class TraitPropAnimEvents final : public engine::Component {
 public:
  // The name of each action is also that of the message that starts it.
  enum class EventAction {
    None,
    GameObjectOn,
    GameObjectOff,
    ParticleOn,
    ParticleOff,
    AnimationPlay,
    AnimationStop,
    MaterialPropertySet = 10,
    MessageSend
  };
  struct PropAnimEvent {
    std::string clipName;
    EventAction action = EventAction::None;
    std::string targetID;
    float time = 0;
    std::string triggerIf;
  };

  // Adds the rows for this clip to the clip as its events, unless it has events already. All props that share the clip
  // then have these events.
  void PrepareEvent(engine::AnimationClip& clip) const;
  void OnAnimEvent(int index);
  // Carries out all events of the clip at once, without playing it.
  void SimulateEvent(const std::string& clipName);

  std::vector<PropAnimEvent> animEvents;

 private:
  engine::Ref<TraitPropActionPoint> cachedTraitActionPoint;
};
