#pragma once

#include "engine/scene/Ref.h"
#include "game/core/events/EventBase.h"

// Parameters of the events that the townsfolk react to. EventBase::GetParam finds a parameter only under its exact
// type:
//
//   REQ_NPC_GIVE, PLAYER_APPROACH_TARGET, CHARACTER_PLAYER_OUT_OF_RANGE   Ref<SceneObject> [, float distance]
//   CHARACTER_APPROACH_TO_GIVE                    Ref<SceneObject> receiver, Ref<SceneObject> giver
//   PLAYER_SPEAK                                  std::string tag
//   PLAYER_LEVEL_UP                               std::int16_t
//   PLAYER_PHONE_ANSWERED                         std::int32_t refID, InstanceID caller, std::string tag
//   PLAYER_STEP_ON_TARGET                         Ref<CharacterBase>, std::int32_t groupID
//   CHARACTER_SPAWNED                             InstanceID, Ref<CharacterBase>
//   CHARACTER_GAVE to CHARACTER_SPEAK             Ref<CharacterBase> [, std::string tag]
//   CHARACTER_TALK                                InstanceID, std::string tag
//   CHARACTER_SPEAK_MESSAGE                       std::string id [, VariablePtr]; or std::int64_t avatar, std::string
//   AGENT_...                                     std::shared_ptr<AgentData>
//   NPC_DIALOG_OPEN, _CLOSE, NPC_SYS_DIALOG_CLOSE [Ref<Talk>]
//   NPC_DIALOG_CHOOSE_OPTION_CLICKED              int
//   BUTTON_PRESSED                                anything, std::string id
//   USER_ACTION_BUTTON_CLICKED                    std::shared_ptr<ITargetAction>
namespace EventParameters {

// Returns the parameter at `index`, or the type's empty value if the event has no such parameter.
template <class T>
T ValueAt(const EventBase& event, int index) {
  const T* value = event.GetParam<T>(index);
  return value ? *value : T();
}

template <class T>
T* ObjectAt(const EventBase& event, int index) {
  return ValueAt<engine::Ref<T>>(event, index).Get();
}

inline bool Is(const EventBase& event, E_WORLD_EVENT type) {
  auto* inWorld = dynamic_cast<const WorldEvent*>(&event);
  return inWorld && inWorld->Type() == type;
}

inline bool Is(const EventBase& event, E_WIDGET_EVENT type) {
  auto* onScreen = dynamic_cast<const WidgetEvent*>(&event);
  return onScreen && onScreen->Type() == type;
}

}  // namespace EventParameters
