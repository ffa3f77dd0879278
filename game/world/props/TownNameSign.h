#pragma once

#include "game/world/props/FixedProp.h"

// The board at the pier that tells the town's name.
class TownNameSign final : public FixedProp {
 public:
  TownNameSign() : FixedProp({IdentifierType::TownSign}) {}

  // The longer the text, the smaller its letters.
  static float CharacterSize(std::string_view text);
  void UpdateTownName();
  void CheckActionMark() override { UpdateTownName(); }

 private:
  void OnTownLoaded() override;
  void OnLevelUp() override { ViewIsDirty = true; }
};
