/*
 * Makes sure that each caller of a dialog gets one answer, even if the dialog is reused or closed
 * before it opens. OnUpdateView fetches the callback into `asker_`, and TakeAsker hands it out
 * once. OnEndShrink sends Cancel if nothing was answered by then.
 */
#include "game/ui/framework/dialogs/AnsweringDialog.h"

#include "engine/scene/Declare.h"

#include <utility>

static const engine::Declares<AnsweringDialog, PopupBaseType1> declaredAnsweringDialog("AnsweringDialog");

void AnsweringDialog::Update() {
  isUpdating_ = true;
  PopupBaseType1::Update();
  isUpdating_ = false;
}

void AnsweringDialog::UpdateWidgetState() {
  // Only the first call inside Update may open the dialog. Other calls go through only if no
  // opening is requested.
  bool isUpdating = std::exchange(isUpdating_, false);
  if (isUpdating || reqState != WidgetState::Expanded) PopupBaseType1::UpdateWidgetState();
}

void AnsweringDialog::Show() {
  PopupBaseType1::Show();
  result = DialogResult::None;  // reset at once, because the dialog only opens in the next frame
}

void AnsweringDialog::Hide() {
  bool isUnseen = currentState == WidgetState::Shrinked && IsShownAgain();
  // The callback is fetched before the base class hides, and called afterwards, so that it can
  // show the dialog again.
  Core::Action<DialogResult> asker = isUnseen ? Asker() : nullptr;
  PopupBaseType1::Hide();
  if (asker) asker(DialogResult::Cancel);
}

void AnsweringDialog::OnUpdateView() {
  // The earlier caller must get Cancel before `asker_` and `callbackFired` are set for the new
  // one.
  if (asker_) Answer(DialogResult::Cancel);
  asker_ = Asker();
  callbackFired = false;
  result = DialogResult::None;
}

void AnsweringDialog::OnEndShrink() {
  if (!viewInitialized) asker_ = Asker();  // closed before it was visible
  Answer(DialogResult::Cancel);
}

Core::Action<DialogResult> AnsweringDialog::TakeAsker(DialogResult answer) {
  // The flag is set before the callback runs, so an answer given inside the callback finds nothing
  // to report.
  if (std::exchange(callbackFired, true)) return {};
  result = answer;
  return std::exchange(asker_, nullptr);
}

void AnsweringDialog::Answer(DialogResult answer) {
  if (auto asker = TakeAsker(answer)) asker(answer);
}

void AnsweringDialog::AnswerAndHide(DialogResult answer) {
  Answer(answer);
  if (!IsShownAgain()) Hide();
}
