#pragma once

#include <string>

// Web pages that sell packs of the game's shop. The operators set their addresses (GameSetting.h).
namespace GameConfig::WebShop {

inline std::string BlueStarPackUrl, GoldenSeedPackUrl;

}  // namespace GameConfig::WebShop
