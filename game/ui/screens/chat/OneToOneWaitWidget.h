#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// The player has asked somebody for a talk, and waits. Closing it takes nothing back.
class OneToOneWaitWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "OneToOneWait Widget";

  void SetProposeResult(bool isBlock, engine::DateTime expireAt);
  void OnClickClose();
  void OnNavigateBack() {}  // the back key is too easily touched

  void Start() override;
  void OnUpdateView() override;
};
