#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <functional>
#include <string>

namespace engine {
class InputField;
}

// Lets the player write a comment for the hall of fame.
class DoddleWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Doddle Widget";

  // `submit` gets the comment when the player confirms it, with stars in place of forbidden words. Guard `submit` if
  // its owner may be destroyed before.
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
