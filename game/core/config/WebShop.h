#pragma once

#include <string>

// Pages outside the game that sell the same packs. They belong to the operators (GameSetting.h).
namespace GameConfig::WebShop {

inline std::string BlueStarPackUrl, GoldenSeedPackUrl;

}  // namespace GameConfig::WebShop
