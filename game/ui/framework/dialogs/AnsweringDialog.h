#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// What the player answers. A dialog that is closed in any other way says Cancel.
enum class DialogResult : std::int32_t { None = 0, Yes = 1, No = 2, Cancel = 3 };

// A dialog that tells somebody what the player answered: once for each time that it is shown. When it is shown again
// while it still asks, the one who asked first hears Cancel.
//
// Whoever shows it fills it in before or after; it opens in the next frame.
class AnsweringDialog : public PopupBaseType1 {
 public:
  // Those who override these call them, too.
  void Update() override;
  void UpdateWidgetState() override;
  void Show() override;
  void Hide() override;
  void OnUpdateView() override;
  void OnEndShrink() override;

  bool callbackFired = false;
  DialogResult result = DialogResult::None;

 protected:
  // Who is to hear the answer, as the fields say it at this moment.
  virtual Core::Action<DialogResult> Asker() = 0;
  // Nobody hears a second one.
  void Answer(DialogResult answer);
  // For who calls the asker later. Nothing when there is none, or when it has its answer.
  Core::Action<DialogResult> TakeAsker(DialogResult answer);
  // The answer comes first here. Unless somebody has asked again on hearing it, the dialog closes.
  void AnswerAndHide(DialogResult answer);
  bool IsShownAgain() const { return reqState == WidgetState::Expanded; }

 private:
  Core::Action<DialogResult> asker_;
  bool isUpdating_ = false;
};
