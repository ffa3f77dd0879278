#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// Tells the player which level and which quest they need to open a shop or the beauty shop.
class BuildingTermsWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Building Terms Widget";

  // `refID` is the design that the building will have.
  void SetTargetRef(std::int32_t refID) { nextRefId = refID; }
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

 private:
  std::int32_t nextRefId = 0;
};
