#pragma once

#include "game/ui/framework/dialogs/AnsweringDialog.h"

#include <any>
#include <cstdint>
#include <functional>
#include <string>

namespace engine {
class InputField;
}

// Lets the player enter a text, for example a name, a greeting or a password.
class StringInputWidget final : public AnsweringDialog {
 public:
  static constexpr std::string_view kID = "String Input Widget";

  using Result = DialogResult;
  using OnResult = std::function<void(Result result, const std::any& userData, const std::string& inputString)>;

  void UpdateView();
  void OnClickYes() { AnswerAndHide(Result::Yes); }
  void OnClickNo() { AnswerAndHide(Result::No); }
  void OnNavigateBack() { OnClickNo(); }
  // Removes the line breaks from the text.
  void OnSubmit();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> uiInput;
  // An empty text leaves that part of the dialog as it is.
  std::string title, questionText, questionText2, defaultText;
  std::int32_t maxLength = 0;
  OnResult resultCallback;
  std::any userData;  // passed on to resultCallback

 protected:
  Core::Action<Result> Asker() override;

 private:
  void ShowLength();
};
