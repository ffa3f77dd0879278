#pragma once

#include "game/world/props/FixedProp.h"

// The sign at the pier that shows the town's name.
class TownNameSign final : public FixedProp {
 public:
  TownNameSign() : FixedProp({IdentifierType::TownSign}) {}

  // Returns the size of the letters, which is smaller for longer texts.
  static float CharacterSize(std::string_view text);
  void UpdateTownName();
  void CheckActionMark() override { UpdateTownName(); }

 private:
  void OnTownLoaded() override;
  void OnLevelUp() override { ViewIsDirty = true; }
};
