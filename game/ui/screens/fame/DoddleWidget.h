#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <functional>
#include <string>

namespace engine {
class InputField;
}

// Writes a comment for the hall of fame.
class DoddleWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Doddle Widget";

  // Whoever asks for the comment gets it without forbidden words, once. Guard the function if the asker may go before.
  using Submit = std::function<void(const std::string& comment)>;
  static void Open(Submit submit);

  void OnSubmitDoddle();
  void OnClickDoddleChange();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::InputField> inputDoddle;

 private:
  void ShowLength();

  Submit submit_;
};
