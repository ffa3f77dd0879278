/*
 * Declares the popup for the announcement; its public operations are bound by name in the source
 * file, and ShowLength() and EnableOK() keep the display in step with the field.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string_view>

namespace engine {
class InputField;
}

// Edits the announcement to the guild's members.
class GuildNameWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "GuildName Widget";
  static constexpr int kLongest = 60;

  static void Open();

  void OnInputChange();
  void OnClickOK();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> uiInput;

 private:
  void ShowLength();
  void EnableOK(bool isOn);
};
