#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// Asks whether a fish of the aquarium is to be released, and shows it once more. Part of the aquarium's screen.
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
