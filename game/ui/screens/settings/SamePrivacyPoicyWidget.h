#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Asks a new player to accept the privacy policy and the terms, before the first sign-in on a device.
class SamePrivacyPoicyWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "SamePrivacyPoicy Widget";

  // The name of the preference that is 1 once a player has agreed. It holds for all players on this device.
  static constexpr const char* SamePrivacyPoicy_key = "SamePrivacyPoicy_key";

  void Start() override;
  void OnSetupView() override;

  // Callbacks for when the player agrees, and for when they disagree.
  void SetAgrrNextFn(Core::Action<> next) { _agAc = std::move(next); }
  Core::Action<> OnClickUnAgreeAction;

  void OnClickAgree();
  void OnClickDisagree();
  void OnClickLink1();
  void OnClicklink2();

 private:
  Core::Action<> _agAc;
};
