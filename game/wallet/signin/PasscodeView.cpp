/*
 * Shows the text of an input field as separate boxes and reports a complete passcode. Update()
 * does the work by comparing the field with the digits it saw last time, so Setup() and Clear()
 * must reset both together. Setup() also supplies the callbacks, and until it has supplied a
 * `check` the next button stays disabled.
 */
#include "game/wallet/signin/PasscodeView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"

#include <algorithm>
#include <utility>

namespace GameWallet {

static const engine::DeclaresRecord<PasscodeDigitText> declaredDigit("PasscodeDigitText", [](auto& type) {
  type.Field("text", &PasscodeDigitText::text);
  type.Field("highlight", &PasscodeDigitText::highlight);
});

static const engine::Declares<PasscodeView> declaredPasscodeView("PasscodeView", [](auto& type) {
  type.Field("inputField", &PasscodeView::inputField);
  type.Field("digits", &PasscodeView::digits);
  type.Field("incorrectPasswordText", &PasscodeView::incorrectPasswordText);
  type.Field("waiting", &PasscodeView::waiting);
  type.Field("backButton", &PasscodeView::backButton);
  type.Field("nextButton", &PasscodeView::nextButton);
  type.Operation("OnTap", &PasscodeView::OnTap);
});

void PasscodeView::Setup(std::function<void(std::string)> onComplete, std::function<bool(const std::string&)> check) {
  onComplete_ = std::move(onComplete);
  check_ = std::move(check);
  // One character for each box, so the field cannot outgrow the boxes.
  inputField->characterLimit = static_cast<int>(digits.size());
  SetActiveIncorrectPasswordText(false);
  SetBusy(false);
  Clear();
}

void PasscodeView::Clear() {
  inputField->SetQuietly("");
  // Matches the emptied field, so the next Update() does not take the clearing for input.
  known_.clear();
  inputField->isSelected = true;
  isMarked_ = false;
  SetDigitsText();
}

void PasscodeView::SetActiveIncorrectPasswordText(bool isShown) { incorrectPasswordText->SetActive(isShown); }

void PasscodeView::SetBusy(bool isBusy) {
  // Update() reads this for the next button, which is not switched here.
  isBusy_ = isBusy;
  backButton->SetEnabled(!isBusy);
  inputField->SetEnabled(!isBusy);
  if (waiting) waiting->SetActive(isBusy);
}

const std::string& PasscodeView::InputtedPasscode() const { return inputField->text; }

void PasscodeView::Update() {
  std::string typed = InputtedPasscode();
  // Must run before `known_` is replaced below. Once set, the mark stays until Clear().
  isMarked_ |= typed != known_;
  SetDigitsText();
  if (nextButton) nextButton->SetEnabled(!isBusy_ && check_ && check_(typed));
  // exchange() stores the new digits and returns the old ones. With six boxes, going from "12345"
  // to "123456" calls `onComplete_` once. The next Update() finds no change and returns.
  bool isNew = typed != std::exchange(known_, typed);
  if (!isNew || typed.size() != digits.size()) return;
  inputField->isSelected = false;
  // Calls a copy, because the callback may call Setup().
  if (auto told = onComplete_) told(typed);
}

void PasscodeView::SetDigitsText() {
  const std::string& typed = InputtedPasscode();
  // With two of six digits typed, the box at index 2 is next. With all six, the result is limited
  // to 5, the last box.
  std::size_t next = std::min(typed.size(), digits.size() - 1);
  for (std::size_t i = 0; i < digits.size(); i++) {
    digits[i].text->text = i < typed.size() ? typed.substr(i, 1) : "";
    digits[i].highlight->SetActive(isMarked_ && inputField->isSelected && i == next);
  }
  // Keeps the cursor at the end, so that new digits are always appended.
  inputField->SelectText(typed.size(), typed.size());
}

}  // namespace GameWallet
