/*
 * Holds the player's energy message; without one given, it starts from a default-constructed
 * message.
 */
#include "game/data/player/MyEnergyData.h"

#include "schema/wire/Energy.h"

MyEnergyData::MyEnergyData() : MyEnergyData(std::make_shared<Kivra::AvatarEnergy>()) {}

MyEnergyData::MyEnergyData(std::shared_ptr<Kivra::AvatarEnergy> energy) : MyEnergy(std::move(energy)) {}
