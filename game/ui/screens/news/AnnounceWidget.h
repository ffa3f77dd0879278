#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// What every player should know, in a few pages that its template has.
class AnnounceWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Announce Widget";

  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
};
