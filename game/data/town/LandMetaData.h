#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

// Reads the metadata of a land's token. The functions return an empty string or 0 if the value or the land is missing.
namespace LandMetaData {

// Returns the land with this number in the town that is shown, or nullptr.
std::shared_ptr<Kivra::TownLand> FindLand(std::int64_t townRef);
std::string Get(const std::shared_ptr<Kivra::TownLand>& land, const std::string& key);
// Returns the land's name, without the "(?,?)" of a land that has no place on the map.
std::string Name(const std::shared_ptr<Kivra::TownLand>& land);
// Returns the time at which the land's rent ends, in seconds since 1970.
std::int64_t ExpirationDate(const std::shared_ptr<Kivra::TownLand>& land);

}  // namespace LandMetaData
