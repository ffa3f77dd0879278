#pragma once

#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"

#include <cstdint>
#include <string_view>

class CharacterBase;

// What a character is doing.
enum class E_CHARACTER_STATE : std::int32_t {
  INVALID = 0,
  IDLE = 1,
  WELCOME = 2,
  IDLE_FOR_EMOTION = 3,
  IDLE_LOOK_AT = 4,
  WALK = 5,
  RUN = 6,
  TURN = 7,
  FOLLOW = 8,
  STEP_AWAY = 9,
  SIT_IDLE = 10,
  SIT_START = 11,
  SIT_END = 12,
  LIE_IDLE = 13,
  LIE_START = 14,
  LIE_END = 15,
  PLAY_IDLE = 16,
  PLAY_START = 17,
  PLAY_END = 18,
  NPLAY_IDLE = 19,
  NPLAY_START = 20,
  NPLAY_END = 21,
  COPLAY_READY = 22,
  COPLAY_HOLD = 23,
  COPLAY_IDLE = 24,
  COPLAY_START = 25,
  COPLAY_END = 26,
  IDLE_SPECIAL_ACTION = 27,
  GIVE = 28,
  RECEIVE = 29,
  TALKING = 30,
  PHONE_RING = 31,
  PHONE_ANSWER = 32,
  PICK_UP = 33,
  PLAY_ANIM = 34,
  CHANGE_PART = 35,
  STORAGE = 36,
  EQUIP = 37,
  EQUIP_RELEASE = 38,
  ENTER_WARP = 39,
  OPEN_DOOR = 40,
  TRAIN_GET_ON = 41,
  TRAIN_RUN = 42,
  TRAIN_GET_OFF = 43,
  TRAIN_DESTROYED = 44,
  SAILOR_ROWING = 45,
  HAIR_CUT = 46,
  BEAUTY_WAIT = 47,
  LEVEL_UP = 48,
  AX_STRIKE = 49,
  SHAKE_TREE = 50,
  DIG_UP_RELIC = 51,
  DIG_UP_FLOWER = 52,
  TREE_SAWING = 53,
  FEED_LIVESTOCK = 54,
  PICK_UP_LETTER = 55,
  WATERING_CROP = 56,
  KICK_WILDANIMAL = 57,
  FISHING_CANCEL = 58,
  FISHING_CASTING = 59,
  FISHING_PSEUDO_CASTING = 60,
  FISHING_HOLD = 61,
  FISHING_SHAKE = 62,
  FISHING_FIGHT = 63,
  FISHING_LOOPING = 64,
  FISHING_LOOPING_TAKE = 65,
  FISHING_STRIKE = 66,
  FISHING_NICE = 67,
  FISHING_STORAGE = 68,
  POND_FISHING_CANCEL = 69,
  POND_FISHING_CAST = 70,
  POND_FISHING_CATCH = 71,
  POND_FISHING_HOLD = 72,
  POND_FISHING_RELEASE = 73,
  POND_FISHING_PULL = 74,
  POND_FISHING_NICE = 75,
  SAILOR_IDLE = 76,
  PET_CARE = 77,
  JUMP_OVER_RANCH = 78,
  WORSHIP_STATUE = 79,
};

// Returns whether a character in this state waits for a fish at the pond or fights with one.
constexpr bool IsAngling(E_CHARACTER_STATE state) {
  using enum E_CHARACTER_STATE;
  return state == POND_FISHING_CAST || state == POND_FISHING_HOLD || state == POND_FISHING_RELEASE ||
         state == POND_FISHING_PULL;
}

// What a character in a costume does when it has been idle for a while.
enum class E_CHARACTER_SPECIAL_STATE : std::int32_t { NONE = 0, MONSTER_FIRE = 1 };

// One action of a character's body. Any change of state ends it at once, so it has to undo its changes in Leave. If its
// own routine changes the state, the routine only runs on to its next wait.
class CharacterState : public StateBaseEx {
 public:
  explicit CharacterState(E_CHARACTER_STATE id) : StateBaseEx(static_cast<int>(id)) {}

  void Setup(CharacterBase* owner, bool isReset);

 protected:
  void BackToIdle();
  // For Leave: returns true if no state follows, because the character is being destroyed.
  bool IsOwnerGoing() const;

  engine::Ref<CharacterBase> character;
  bool reset = false;  // the state was entered with `reset`, so its clip begins without a fade
};

// Base of states in which the character walks. Only the steps of the player's own character are heard.
class CharacterStateMoveBase : public CharacterState {
 public:
  using CharacterState::CharacterState;

  // Whether `value` is in the range from `a` to `b`. If `b` is less than `a`, the range ends at `b + length`.
  static bool between(float value, float a, float b, float length);

 protected:
  void PlayWalkSound(float deltaTime, bool forced = false);
  void PlayRunSound(float deltaTime);
  // Plays the clip of walking or running, and counts the steps from its beginning.
  void StartGait(std::string_view clip, bool resetClip);

  float walkTime = 0;
  float walkLength = 0;    // seconds that the clip's two steps take
  float lastWalkTime = 0;  // seconds into the two steps, in the last frame

 private:
  void PlayFootsteps(float deltaTime, bool running, bool forced);
};

class CharacterStateManager final : public StateManager {
 public:
  explicit CharacterStateManager(CharacterBase& character) : character(character) {}

  // While a state is being left, returns the id of the next one, or INVALID if there is none.
  E_CHARACTER_STATE NextStateID() const { return nextStateID_; }
  void ReleaseState() override;

 protected:
  void OnChangeState(const std::shared_ptr<StateBase>& previous, const std::shared_ptr<StateBase>& next) override;
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

 private:
  CharacterBase& character;
  E_CHARACTER_STATE nextStateID_ = E_CHARACTER_STATE::INVALID;
};
