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

// One digit of a passcode.
struct PasscodeDigitText {
  engine::Ref<engine::Label> text;
  // Around the next one to fill.
  engine::Ref<engine::SceneObject> highlight;
};

// Takes a passcode digit by digit, in boxes over a field that nobody sees. The player enters a passcode with it,
// chooses a new one, or confirms that.
class PasscodeView final : public engine::Component {
 public:
  // Empties it, and takes keys at once. What is typed is told once it is complete. Where there is a next button, it
  // works while the check accepts what stands there.
  void Setup(std::function<void(std::string passcode)> onComplete, std::function<bool(const std::string&)> check = {});
  void Clear();
  // The boxes were touched.
  void OnTap() { isMarked_ = true; }
  void SetActiveIncorrectPasswordText(bool isShown);
  // Neither back nor on, nor another digit, while the service is asked.
  void SetBusy(bool isBusy);
  const std::string& InputtedPasscode() const;

  void Update() override;

  engine::Ref<engine::InputField> inputField;
  std::vector<PasscodeDigitText> digits;
  // The other one is seen while the view is busy, and need not be there.
  engine::Ref<engine::SceneObject> incorrectPasswordText, waiting;
  engine::Ref<engine::Button> backButton, nextButton;

 private:
  void SetDigitsText();

  std::function<void(std::string)> onComplete_;
  std::function<bool(const std::string&)> check_;
  bool isBusy_ = false;
  bool isMarked_ = false;  // the next box to fill is: from the first touch or digit on
  std::string known_;      // what was typed when it was last looked at
};

}  // namespace GameWallet
