#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Button;
class InputField;
class Label;
class SceneObject;
}  // namespace engine

namespace GameWallet {

// The box of one digit of a passcode.
struct PasscodeDigitText {
  engine::Ref<engine::Label> text;
  // Frame that marks the next digit to enter.
  engine::Ref<engine::SceneObject> highlight;
};

// Lets the player enter a passcode. The digits appear in boxes, while an invisible input field takes the keys. Used for
// entering, choosing and confirming a passcode.
class PasscodeView final : public engine::Component {
 public:
  // Clears the view and takes keys at once. `onComplete` is called when the last digit is entered. The next button, if
  // there is one, is enabled while `check` accepts the digits.
  void Setup(std::function<void(std::string passcode)> onComplete, std::function<bool(const std::string&)> check = {});
  void Clear();
  // Called when the boxes are touched.
  void OnTap() { isMarked_ = true; }
  void SetActiveIncorrectPasswordText(bool isShown);
  // Disables the buttons and the input, for example while the service is asked.
  void SetBusy(bool isBusy);
  const std::string& InputtedPasscode() const;

  void Update() override;

  engine::Ref<engine::InputField> inputField;
  std::vector<PasscodeDigitText> digits;
  // `waiting` is shown while the view is busy. It may be empty.
  engine::Ref<engine::SceneObject> incorrectPasswordText, waiting;
  engine::Ref<engine::Button> backButton, nextButton;

 private:
  void SetDigitsText();

  std::function<void(std::string)> onComplete_;
  std::function<bool(const std::string&)> check_;
  bool isBusy_ = false;
  bool isMarked_ = false;  // whether the next digit's box is marked; true from the first touch or digit on
  std::string known_;      // the digits at the last Update()
};

}  // namespace GameWallet
