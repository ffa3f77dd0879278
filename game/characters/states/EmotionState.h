#pragma once

#include "engine/scene/EnumTable.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"

#include <cstdint>

class CharacterBase;

// The gestures with which a character shows what it feels.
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

// Clips and sounds are named after them.
ENUM_NAMES(E_EMOTION_STATE, DEFAULT, SMILE, JOY, ANGRY, SAD, CONFUSION, QUESTION, BORING, PAIN, LONELINESS, YES, NO,
           LAUGHTER, ROLLING, KISS, HANDKISS, PRETTY, GREETING, BOW, FRUSTRATION, SHY, THINK, TEASE, SCARE, SURPRISE,
           APPLAUD, APOLOGY, LOVE, LIMPID, SERIOUS, GO, BLESS, CLASH)

// How long a gesture lasts: the given seconds, if there are any; as long as its clip; for ever.
enum class E_EMOTION_LOOP_TYPE : std::int32_t { DEFAULT = 0, ONCE = 1, LOOP = 2 };

// One gesture. They all go the same way, and differ in their clips.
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

// Between the gestures.
class EmotionStateDefault final : public EmotionState {
 public:
  EmotionStateDefault();
  engine::Routine Run() override { return {}; }
};

class EmotionStateManager final : public StateManager {
 public:
  explicit EmotionStateManager(CharacterBase& character) : character(character) {}

  // The gesture that runs is not begun anew.
  bool ChangeState(std::shared_ptr<EmotionState> state);
  // Nothing before the first gesture.
  std::shared_ptr<EmotionState> CurrentEmotionState() const;

 protected:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

 private:
  CharacterBase& character;
};
