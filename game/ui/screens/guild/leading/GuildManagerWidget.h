#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

// What a member can do with the guild, from its rights to leaving it.
class GuildManagerWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildManagerWidget";

  static void Open();

  void OnClickPower();
  void OnClickApply();
  void OnClickRest();
  void OnClickLR();
  void OnClickDissolve();
  void OnClickQuit();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

 private:
  // Another screen takes the place of this one and of the guild's below it.
  void GoTo(void (*open)());
  void Ask(std::string_view question, Core::Action<> onYes);
};
