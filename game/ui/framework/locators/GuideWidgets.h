#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

// Tells in words what a step of a tutorial is about.
class TutorialGuideWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "TutorialGuideWidget";

  // By the name of the step: what follows its first "_", if anything does.
  void SetTutorialPhase(std::string_view phaseStr);

  void Start() override;
};

// Tells what a new level brings.
class LevelGuideWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LevelGuide Widget";

  void OnClickClose();

  void Start() override;
};
