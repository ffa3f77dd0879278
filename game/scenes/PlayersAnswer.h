#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

#include <cstdint>
#include <string>

class QuestionWidget;
enum class DialogResult : std::int32_t;

// Asks the player something, and lasts until they have answered:
//
//   auto answer = std::make_shared<PlayersAnswer>(text);
//   co_yield answer;
//   if (answer->IsYes()) ...
class PlayersAnswer final : public engine::Wait {
 public:
  explicit PlayersAnswer(std::string question, bool oneButtonMode = false);
  bool IsOver() override;
  bool IsYes() const;
  // Neither, when the question went away without an answer: the player has left for another scene.
  bool IsNo() const;

 private:
  engine::Ref<QuestionWidget> widget_;
  DialogResult answer_{};
};
