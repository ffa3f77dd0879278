#pragma once

#include "game/world/props/FixedProp.h"

#include <string>

// The place for the statue that the town's owner has earned with their fame.
class FameStatue final : public FixedProp {
 public:
  FameStatue() : FixedProp({.identity = IdentifierType::FameStatue, .runsInMapTool = true}) {}

  void UpdateStatue(bool playEffect);
  void DestroyStatue();

  std::string activeModelName;
  engine::Ref<engine::SceneObject> activeStatue;

 private:
  void OnStart() override;
  void OnTownLoaded() override;
  void PlayPlaceEffect();
};
