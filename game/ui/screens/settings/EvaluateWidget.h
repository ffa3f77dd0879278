#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Asks the player to rate the game in the store, or to write to the support.
class EvaluateWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "EvaluateWidget";

  void OnClickEvaluate();
  void OnClickService();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
};
