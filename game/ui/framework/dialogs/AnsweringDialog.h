#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// The player's answer. Cancel if the dialog was closed without one.
enum class DialogResult : std::int32_t { None = 0, Yes = 1, No = 2, Cancel = 3 };

// A dialog that reports the player's answer exactly once each time that it is shown. If it is shown again while it is
// still open, the first caller receives Cancel. The fields may be set before or after the call of Show, because the
// dialog only opens in the next frame.
class AnsweringDialog : public PopupBaseType1 {
 public:
  // Overrides of these functions have to call this class's function, too.
  void Update() override;
  void UpdateWidgetState() override;
  void Show() override;
  void Hide() override;
  void OnUpdateView() override;
  void OnEndShrink() override;

  bool callbackFired = false;
  DialogResult result = DialogResult::None;

 protected:
  // Returns the callback for the answer, as the dialog's fields define it now.
  virtual Core::Action<DialogResult> Asker() = 0;
  // Reports the answer. Does nothing if an answer was already reported.
  void Answer(DialogResult answer);
  // Returns the callback so that it can be called later. The result is empty if there is no callback or an answer was
  // already reported.
  Core::Action<DialogResult> TakeAsker(DialogResult answer);
  // Reports the answer and then closes the dialog, unless the callback has shown it again.
  void AnswerAndHide(DialogResult answer);
  bool IsShownAgain() const { return reqState == WidgetState::Expanded; }

 private:
  Core::Action<DialogResult> asker_;
  bool isUpdating_ = false;
};
