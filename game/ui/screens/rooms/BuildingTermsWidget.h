#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// Tells what the player has yet to reach to open a shop or the beauty shop: a level, and a quest.
class BuildingTermsWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Building Terms Widget";

  // The design that it will have.
  void SetTargetRef(std::int32_t refID) { nextRefId = refID; }
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

 private:
  std::int32_t nextRefId = 0;
};
