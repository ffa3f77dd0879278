#pragma once

#include "game/interaction/UIStateBase.h"
#include "schema/design/Forward.h"

// The close view of one of the aquarium's tanks.
class UIStateWaterTank final : public UIStateBase {
 public:
  explicit UIStateWaterTank(Kivra::Blueprint::FishHabitat habitat)
      : UIStateBase(UIState::WaterTank), habitat(habitat) {}

  void Enter() override;
  void Leave() override;

 private:
  Kivra::Blueprint::FishHabitat habitat;
};
