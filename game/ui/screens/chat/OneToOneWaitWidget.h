#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Shown while the player waits for the answer to their proposal of a private chat. Closing it does not withdraw the
// proposal.
class OneToOneWaitWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "OneToOneWait Widget";

  void SetProposeResult(bool isBlock, engine::DateTime expireAt);
  void OnClickClose();
  void OnNavigateBack() {}  // the back key is too easily pressed by accident

  void Start() override;
  void OnUpdateView() override;
};
