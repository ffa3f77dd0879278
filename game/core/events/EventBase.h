#pragma once

#include <any>
#include <cstdint>
#include <vector>

// An event that one part of the game sends to others: a number for what has happened, and up to five parameters.
class EventBase {
 public:
  // If there are more than five parameters, this logs an error and drops all of them.
  EventBase(std::int32_t type, std::vector<std::any> param);
  virtual ~EventBase() = default;

  std::int32_t MsgType() const { return mType; }
  std::int32_t ParamCount() const { return static_cast<std::int32_t>(param_.size()); }
  // Returns an empty value if there is no such parameter.
  const std::any& GetParam(int index) const;
  // Returns nullptr if the parameter has another type.
  template <class T>
  const T* GetParam(int index) const {
    return std::any_cast<T>(&GetParam(index));
  }

 private:
  const std::int32_t mType;
  std::vector<std::any> param_;
};

enum class E_WORLD_EVENT : std::int32_t {
  REQ_NPC_GIVE = 0,
  REQ_NPC_RECEIVE = 1,
  PLAYER_SPEAK = 2,
  PLAYER_LEVEL_UP = 3,  // parameter: the new level, a std::int16_t
  PLAYER_PHONE_RINGED = 4,
  PLAYER_PHONE_ANSWERED = 5,
  PLAYER_STEP_ON_TARGET = 6,
  CHARACTER_SPAWNED = 7,
  CHARACTER_DESPAWNED = 8,
  CHARACTER_GAVE = 9,
  CHARACTER_RECEIVED = 10,
  CHARACTER_ARRIVED = 11,
  CHARACTER_DOOR_OPENED = 12,
  CHARACTER_SPEAK = 13,
  CHARACTER_TALK = 14,
  UI_STATE_BEAUTYSHOP_ENTER = 15,
  UI_STATE_BEAUTYSHOP_LEAVE = 16,
  UI_MY_PROFILE_PICTURE_UPLOADED = 17,
  GAME_MODE_CHANGED = 18,
  TOWN_CONFIGURED = 19,
  SCENE_PREPARING = 20,  // parameter of this and the next: a std::shared_ptr<SceneChangedEventArgs>
  SCENE_CHANGED = 21,
  SCENE_BEFORE_CHANGING = 22,
  PLAYER_APPROACH_TARGET = 23,
  CHARACTER_APPROACH_TO_GIVE = 24,
  CHARACTER_PLAYER_OUT_OF_RANGE = 25,
  CHARACTER_SPEAK_MESSAGE = 26,
  TOWN_OWNER_OUTFIT_CHANGED = 27,
  TOWN_FIELDPROP_CHANGED = 28,
  AGENT_ACTIVATED = 29,
  AGENT_DEACTIVATED = 30,
  AGENT_PENDING_TASK_PROCESSED = 31,
  SITE_OPEN_FINISH = 32,
  MASTER_WORK_ACTION_CHANGE = 33,  // parameter: a MasterWorkActionChangeArgs
  ALLIANCE_RANK_CHANGR = 35,
};

enum class E_WIDGET_EVENT : std::int32_t {
  NPC_SPEAK_CLOSE = 0,
  NPC_DIALOG_NEXT = 1,
  NPC_DIALOG_CHOOSE_OPTION_CLICKED = 2,
  NPC_DIALOG_OPEN = 3,
  NPC_DIALOG_CLOSE = 4,
  NPC_DIALOG_SIGNAL = 5,
  NPC_SYS_DIALOG_CLOSE = 6,
  BUTTON_PRESSED = 7,
  USER_ACTION_BUTTON_CLICKED = 8,
};

// An event in the town or about the scenes.
class WorldEvent final : public EventBase {
 public:
  WorldEvent(E_WORLD_EVENT type, std::vector<std::any> param)
      : EventBase(static_cast<std::int32_t>(type), std::move(param)) {}
  E_WORLD_EVENT Type() const { return static_cast<E_WORLD_EVENT>(MsgType()); }
};

// An event on a screen.
class WidgetEvent final : public EventBase {
 public:
  WidgetEvent(E_WIDGET_EVENT type, std::vector<std::any> param)
      : EventBase(static_cast<std::int32_t>(type), std::move(param)) {}
  E_WIDGET_EVENT Type() const { return static_cast<E_WIDGET_EVENT>(MsgType()); }
};
