#pragma once

#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <vector>

// Celebrates a new level, with its rewards. (The beginning of it.)
class LevelUpWidget final : public PopupBaseType1 {
 public:
  enum class VIEW_TYPE : std::int32_t { LEVEL_UP = 0, LEVEL_PREVIEW = 1 };

  VIEW_TYPE viewType{};
  std::int32_t level = 0;
  std::int32_t rewardCrystal = 0, rewardCoin = 0, rewardHeart = 0;
  std::vector<MyAvatarData::AssetAcquisition> rewardItems;
};
