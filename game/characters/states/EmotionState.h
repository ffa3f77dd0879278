#pragma once

#include "engine/scene/EnumTable.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"

#include <cstdint>

class CharacterBase;

// The gestures with which a character shows its feelings.
enum class E_EMOTION_STATE : std::int32_t {
  DEFAULT = 0,
  SMILE = 1,
  JOY = 2,
  ANGRY = 3,
  SAD = 4,
  CONFUSION = 5,
  QUESTION = 6,
  BORING = 7,
  PAIN = 8,
  LONELINESS = 9,
  YES = 10,
  NO = 11,
  LAUGHTER = 12,
  ROLLING = 13,
  KISS = 14,
  HANDKISS = 15,
  PRETTY = 16,
  GREETING = 17,
  BOW = 18,
  FRUSTRATION = 19,
  SHY = 20,
  THINK = 21,
  TEASE = 22,
  SCARE = 23,
  SURPRISE = 24,
  APPLAUD = 25,
  APOLOGY = 26,
  LOVE = 27,
  LIMPID = 28,
  SERIOUS = 29,
  GO = 30,
  BLESS = 31,
  CLASH = 32,
};

// Clips and sounds are named after these gestures.
ENUM_NAMES(E_EMOTION_STATE, DEFAULT, SMILE, JOY, ANGRY, SAD, CONFUSION, QUESTION, BORING, PAIN, LONELINESS, YES, NO,
           LAUGHTER, ROLLING, KISS, HANDKISS, PRETTY, GREETING, BOW, FRUSTRATION, SHY, THINK, TEASE, SCARE, SURPRISE,
           APPLAUD, APOLOGY, LOVE, LIMPID, SERIOUS, GO, BLESS, CLASH)

// How long a gesture lasts. DEFAULT: the given seconds, or as long as its clip if none are given. ONCE: as long as its
// clip. LOOP: without end.
enum class E_EMOTION_LOOP_TYPE : std::int32_t { DEFAULT = 0, ONCE = 1, LOOP = 2 };

// A gesture. This class serves for all of them.
class EmotionState : public StateBaseEx {
 public:
  EmotionState(E_EMOTION_STATE id, E_EMOTION_LOOP_TYPE loopType, float length);

  void Setup(CharacterBase* owner);
  void CalculateStateLength(float animationLength);
  engine::Routine Run() override;

 private:
  engine::Ref<CharacterBase> character;
  float length;
  E_EMOTION_LOOP_TYPE loopType;
};

// The state in which no gesture plays.
class EmotionStateDefault final : public EmotionState {
 public:
  EmotionStateDefault();
  engine::Routine Run() override { return {}; }
};

class EmotionStateManager final : public StateManager {
 public:
  explicit EmotionStateManager(CharacterBase& character) : character(character) {}

  // Does not restart a gesture that is already playing.
  bool ChangeState(std::shared_ptr<EmotionState> state);
  // Returns nullptr before the first gesture.
  std::shared_ptr<EmotionState> CurrentEmotionState() const;

 protected:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

 private:
  CharacterBase& character;
};
