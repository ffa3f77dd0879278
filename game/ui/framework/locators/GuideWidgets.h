#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

// Explains a step of a tutorial.
class TutorialGuideWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "TutorialGuideWidget";

  // Shows the text of this step. Its key is made from what follows the first "_" in the step's name, or from the whole
  // name if nothing follows.
  void SetTutorialPhase(std::string_view phaseStr);

  void Start() override;
};

// Explains what a new level brings.
class LevelGuideWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LevelGuide Widget";

  void OnClickClose() { CloseView(); }

  void Start() override;
};
