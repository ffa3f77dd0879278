#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

// Asks whether all archives are to be downloaded again.
class FixaffriemWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Fixaffiem Widget";

  void OnClickOk();
  void OnClikClose() { Hide(); }

  void Start() override;
  void OnSetupView() override;

  Core::Action<> OkAction;
};
