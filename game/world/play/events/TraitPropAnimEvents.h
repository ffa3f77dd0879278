#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

class TraitPropActionPoint;
namespace engine {
class AnimationClip;
}

// What happens at which moment of a prop's clips. It sits beside the animation; the components of
// TraitPropAnimEventActions.h on the same object do the work, each for the targets that have the row's id.
class TraitPropAnimEvents final : public engine::Component {
 public:
  // Each is the name of a message.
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

  // Writes its rows into a clip that has no events yet. All props that share the clip have them from then on.
  void PrepareEvent(engine::AnimationClip& clip) const;
  void OnAnimEvent(int index);
  // Leaves the prop as the clip would, without playing it.
  void SimulateEvent(const std::string& clipName);

  std::vector<PropAnimEvent> animEvents;

 private:
  engine::Ref<TraitPropActionPoint> cachedTraitActionPoint;
};
