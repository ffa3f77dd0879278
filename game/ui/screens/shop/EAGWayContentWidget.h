#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Shows the ways to earn coins to a player who has run out of them.
class EAGWayContentWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "EAGWayContentWidget";

  void OnClickGoTotalChallenge();
  void OnClickGoOrderBoard();
  void OnClickGoAD();
  void OnClickGoAquarium();
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnUpdateView() override;
};
