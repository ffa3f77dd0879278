#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// Opens a shop or the beauty shop that is still a ruin.
class BuildingOpenWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Building Open Widget";

  // `refID` is the design that the building has now.
  void SetTargetInfo(std::int64_t id, std::int32_t refID, IdentifierType type);
  void OnClickOK();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

 private:
  std::int64_t buildingId = 0;
  std::int32_t buildingRefId = 0;
  IdentifierType buildingType = IdentifierType::Undefined;
};
