#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// Shows a fish of the aquarium once more before it is let go. It lies within the aquarium's screen.
class AquariumReleaseWidget final : public PopupBaseType1 {
 public:
  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  void OnClickRelease();
  void OnClickExpandClose();

  std::shared_ptr<Kivra::Fish> targetFish;
  Kivra::Blueprint::FishHabitat habitat{};
};
