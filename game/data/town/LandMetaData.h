#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

// What a land's token says about it. Whatever is missing, the land too, is an empty text or 0.
namespace LandMetaData {

// Of the town that is shown.
std::shared_ptr<Kivra::TownLand> FindLand(std::int64_t townRef);
std::string Get(const std::shared_ptr<Kivra::TownLand>& land, const std::string& key);
// Its name, without "(?,?)" when it has no place on the map.
std::string Name(const std::shared_ptr<Kivra::TownLand>& land);
// The end of its rent, in seconds since 1970.
std::int64_t ExpirationDate(const std::shared_ptr<Kivra::TownLand>& land);

}  // namespace LandMetaData
