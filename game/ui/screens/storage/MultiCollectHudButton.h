#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// A button of the HUD for collecting all crops or all products at once. Shows how long the player may still do so, how
// many tickets for it they have, and how full the storage is.
class MultiCollectHudButton final : public engine::Component {
 public:
  void Awake() override;
  void OnEnable() override;
  void UpdateView();
  void OnTimeout();

  Kivra::Blueprint::MultiCollectType collectType{};
};
