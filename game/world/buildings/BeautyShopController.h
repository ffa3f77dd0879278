/*
 * Supplies the shared building code with what is particular to a beauty shop: its design, its
 * finished state and its stored build state.
 */
#pragma once

#include "game/data/town/buildings/BeautyShopData.h"
#include "game/world/buildings/BuildingController.h"

class BeautyShopController final : public BuildingKind<BeautyShopData> {
 public:
  explicit BeautyShopController(std::shared_ptr<BeautyShopData> data);

  void SetEffectType(BuildingBuildState state) override { Data->BuildState = state; }
  void OnLoad() override;

 private:
  Design GetDesign() const override;
  bool IsFinished() const override;
};
