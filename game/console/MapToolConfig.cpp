/*
 * Builds the paths of a map's files from a name pattern and the map's number.
 */
#include "game/console/MapToolConfig.h"

#include "engine/platform/files/Files.h"

#include <fmt/format.h>

namespace MapToolConfig {

// FileNameElement with map 3 ends in "Map03.Element.bytes". The pattern is only checked at run
// time, and a malformed one throws.
std::string GetFilePath(std::string_view nameFormat, int mapNumber) {
  return fmt::format("{}/{}/", engine::Files::AssetFolder(), DataPath) +
         fmt::format(fmt::runtime(nameFormat), mapNumber);
}

std::string GetOutputFilePath(std::string_view nameFormat, int mapNumber) {
  return engine::Files::AssetFolder() + "/../../../GameData/LandElement/" +
         fmt::format(fmt::runtime(nameFormat), mapNumber);
}

}  // namespace MapToolConfig
