/*
 * Connects the statue's data with the common building controller, adding its own design and its
 * own step on loading.
 */
#pragma once

#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/world/buildings/BuildingController.h"

// A statue that can be worshipped.
class WorShipStatueController final : public BuildingKind<WorshipStatueData> {
 public:
  explicit WorShipStatueController(std::shared_ptr<WorshipStatueData> data);

  void OnLoad() override;

 private:
  Design GetDesign() const override;
};
