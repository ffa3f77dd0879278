#pragma once

#include "engine/platform/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>

// Everybody's score in the lemur game, and the player's reward. (The beginning of it.)
class LemurGameResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LemurGame Result Widget";

  std::shared_ptr<Kivra::LemurGameResultInfo> GameResult;
  engine::DateTime RewardExpireAt;
};
