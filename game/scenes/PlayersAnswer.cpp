/*
 * Shows a question widget and, each time the waiting routine calls IsOver, copies its result for
 * IsYes and IsNo.
 */
#include "game/scenes/PlayersAnswer.h"

#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"

PlayersAnswer::PlayersAnswer(std::string question, bool oneButtonMode)
    : widget_(WidgetManager::Instance().Show<QuestionWidget>()) {
  if (!widget_) throw std::runtime_error("The player cannot be asked: " + question);
  widget_->questionText = std::move(question);
  widget_->oneButtonMode = oneButtonMode;
}

bool PlayersAnswer::IsOver() {
  if (!widget_) return true;
  // Kept here, because the widget may be gone when the answer is read.
  answer_ = widget_->result;
  return answer_ != QuestionResult::None;
}

bool PlayersAnswer::IsYes() const { return answer_ == QuestionResult::Yes; }
bool PlayersAnswer::IsNo() const { return answer_ != QuestionResult::None && !IsYes(); }
