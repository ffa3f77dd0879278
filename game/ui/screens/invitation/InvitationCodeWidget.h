#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

namespace engine {
class InputField;
}
class UIReuseGrid;

// Takes the code of whoever invited the player, and shows what it brings.
class InvitationCodeWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "InvitationCodeWidget";
  static constexpr std::int32_t LevelLimit = 3;

  // The player has not named anybody yet, and there is time left.
  static bool CanInvite();

  void Start() override;
  // Leaves only what can be in a code.
  void StandardizeInput();
  void SubmitInvitationCode();
  void Close();

  engine::Ref<engine::InputField> uiInput;
  engine::Ref<engine::SceneObject> submitOnBtnGo, submitOffBtnGo;
  engine::Ref<UIReuseGrid> uiReuseGrid;
};
