#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

namespace engine {
class InputField;
}
class UIReuseGrid;

// Lets the player enter the code of the friend who invited them, and shows the reward for it.
class InvitationCodeWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "InvitationCodeWidget";
  static constexpr std::int32_t LevelLimit = 3;

  // Whether the player can enter a code now: only from level 3 on, for some days, and only once.
  static bool CanInvite();

  void Start() override;
  // Removes all characters that cannot be in a code.
  void StandardizeInput();
  void SubmitInvitationCode();
  void Close();

  engine::Ref<engine::InputField> uiInput;
  engine::Ref<engine::SceneObject> submitOnBtnGo, submitOffBtnGo;
  engine::Ref<UIReuseGrid> uiReuseGrid;
};
