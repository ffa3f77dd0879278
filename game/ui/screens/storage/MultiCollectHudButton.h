#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// On the HUD, for collecting all crops or all products at once: how long the right to do so still runs, how many
// tickets the player has for it, and how full the storage is.
class MultiCollectHudButton final : public engine::Component {
 public:
  void Awake() override;
  void OnEnable() override;
  void UpdateView();
  void OnTimeout();

  Kivra::Blueprint::MultiCollectType collectType{};
};
