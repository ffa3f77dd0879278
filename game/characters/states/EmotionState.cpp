/*
 * Plays a character's gesture clip, waits until it is over and returns to the default gesture. The
 * manager hands each new state its character in OnSetupState, which must come before Run, because
 * Run uses the character at once.
 */
#include "game/characters/states/EmotionState.h"

#include "engine/platform/formats/Ascii.h"
#include "game/characters/CharacterBase.h"
#include "game/foundation/states/StateYieldInstruction.h"

#include <limits>

static constexpr float kEndlessGesture = std::numeric_limits<float>::infinity();

// SMILE, for example, gives "smile01".
static std::string ClipOfEmotion(E_EMOTION_STATE emotion) { return engine::Ascii::ToLower(ToString(emotion)) + "01"; }

EmotionState::EmotionState(E_EMOTION_STATE id, E_EMOTION_LOOP_TYPE loopType, float length)
    : StateBaseEx(static_cast<int>(id)), length(length), loopType(loopType) {}

void EmotionState::Setup(CharacterBase* owner) { character = owner; }

// A DEFAULT gesture given 2.5 seconds keeps them, while one given 0 takes the clip's length. ONCE
// ignores the given length.
void EmotionState::CalculateStateLength(float animationLength) {
  if (loopType == E_EMOTION_LOOP_TYPE::DEFAULT && length > 0) return;
  length = loopType == E_EMOTION_LOOP_TYPE::LOOP ? kEndlessGesture : animationLength;
}

engine::Routine EmotionState::Run() {
  CalculateStateLength(character->ChangeCharacterAnimation(ClipOfEmotion(static_cast<E_EMOTION_STATE>(ID))));
  // For LOOP the length is infinite, so this wait never ends and only another change of state
  // stops the gesture.
  co_yield StateWaitForSeconds(length + 0.1);
  manager->ChangeState(std::make_shared<EmotionStateDefault>(), false);
}

EmotionStateDefault::EmotionStateDefault()
    : EmotionState(E_EMOTION_STATE::DEFAULT, E_EMOTION_LOOP_TYPE::LOOP, kEndlessGesture) {}

bool EmotionStateManager::ChangeState(std::shared_ptr<EmotionState> state) {
  return StateManager::ChangeState(std::move(state), false);
}

std::shared_ptr<EmotionState> EmotionStateManager::CurrentEmotionState() const {
  return std::static_pointer_cast<EmotionState>(GetCurrentState());
}

void EmotionStateManager::OnSetupState(const std::shared_ptr<StateBase>& state, bool) {
  static_cast<EmotionState&>(*state).Setup(&character);
}
