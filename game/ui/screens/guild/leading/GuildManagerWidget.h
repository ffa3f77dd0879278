#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

// A menu of what a member can do with the guild, from managing rights to leaving it.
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
  // Opens another screen in place of this one and the guild's screen below it.
  void GoTo(void (*open)());
  void Ask(std::string_view question, Core::Action<> onYes);
};
