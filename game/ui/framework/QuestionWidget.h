#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/GOAction.h"

#include <cstdint>
#include <string>

// Asks the player yes or no. (The beginning of it.)
class QuestionWidget final : public engine::Component {
 public:
  enum class QuestionResult : std::int32_t { None, Yes, No, Cancel };

  std::string questionText;
  bool oneButtonMode = false;
  bool applicationQuit = false;  // the question is whether to end the game
  QuestionResult result = QuestionResult::None;
  GOAction<QuestionResult>::Pointer resultCallback;
};
