#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

#include <cstdint>
#include <string>

class QuestionWidget;
enum class DialogResult : std::int32_t;

// Asks the player a question, and waits for the answer:
//
//   auto answer = std::make_shared<PlayersAnswer>(text);
//   co_yield answer;
//   if (answer->IsYes()) ...
class PlayersAnswer final : public engine::Wait {
 public:
  explicit PlayersAnswer(std::string question, bool oneButtonMode = false);
  bool IsOver() override;
  bool IsYes() const;
  // Both IsYes() and IsNo() return false if the question disappeared without an answer, because the player has left the
  // scene.
  bool IsNo() const;

 private:
  engine::Ref<QuestionWidget> widget_;
  DialogResult answer_{};
};
