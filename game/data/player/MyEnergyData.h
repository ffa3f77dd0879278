#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "schema/wire/Forward.h"

#include <memory>

// The player's energy. Only the server refills it.
struct MyEnergyData {
  MyEnergyData();
  explicit MyEnergyData(std::shared_ptr<Kivra::AvatarEnergy> energy);

  std::shared_ptr<Kivra::AvatarEnergy> MyEnergy;
  engine::Stamp EnergyChangedAt, EnergyChipChangedAt;
};
