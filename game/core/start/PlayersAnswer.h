#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

#include <string>

class QuestionWidget;

// Asks the player something, and lasts until they have answered:
//
//   auto answer = std::make_shared<PlayersAnswer>(text);
//   co_yield answer;
//   if (answer->IsYes()) ...
class PlayersAnswer final : public engine::Wait {
 public:
  explicit PlayersAnswer(std::string question, bool oneButtonMode = false);
  bool IsOver() override;
  bool IsYes() const { return isYes_; }

 private:
  engine::Ref<QuestionWidget> widget_;
  bool isYes_ = false;
};
