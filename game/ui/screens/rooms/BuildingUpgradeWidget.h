/*
 * Declares the two popups of an upgrade: the first identifies the building and works out its
 * grades when needed, the second keeps a copy of the grade that is to be bought.
 */
#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/rooms/BuildingGrade.h"

namespace engine {
class Grid;
}

// Compares a building with its next grade. BuildingUpgradeReqWidget shows what that costs.
class BuildingUpgradeWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Building Upgrade Widget";

  // `refID` is the design that the building has now, not the one it will get.
  void SetTargetInfo(IdentifierType type, std::int64_t id, std::int32_t refID);
  void OnClickOK(engine::Component* button);
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::Grid> grid;
  // The first four are rows of `grid`, and each type of building uses only some of them.
  // requirementView must carry a BuildingUpgradeReqWidget.
  engine::Ref<engine::SceneObject> sizeView, standView, riverFishView, seaFishView, requirementView;

 private:
  void ShowRows(const BuildingGrade& current, const BuildingGrade& next) const;
  void ShowButton(const BuildingGrade& next) const;
  static engine::Routine Rest(engine::Ref<engine::SceneObject> button);

  IdentifierType targetBuildingType = IdentifierType::Undefined;
  std::int64_t buildingId = 0;
  std::int32_t buildingRefId = 0;
};

// Shows what the next grade costs: coins, or materials. Missing materials can be bought for crystals.
class BuildingUpgradeReqWidget final : public PopupBaseType1 {
 public:
  void SetTargetInfo(IdentifierType type, std::int64_t id, BuildingGrade nextGrade, std::string name);
  void OnClickOK();
  void OnClickCrystal();
  void OnClickClose();
  void OnPressMaterialItem(engine::Component* slot);

  void Awake() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> materialView, coinView, gradeView;

 private:
  IdentifierType targetBuildingType = IdentifierType::Undefined;
  std::int64_t buildingId = 0;
  // An ID of 0 means that there is no grade to buy, and OnClickOK() then sends nothing.
  BuildingGrade next;
  std::string currentName;
};
