#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/foundation/SaturatedSum.h"

#include <array>
#include <cstdint>

// The player's money. The Fx amounts are those on display: they rise when the effect of a reward has ended.
class AvatarMoneyData {
 public:
  AvatarMoneyData();

  std::int32_t Coin() const { return coin; }
  std::int32_t Heart() const { return heart; }
  // Returns the sum of the free and the paid crystals.
  std::int32_t Crystal() const { return SaturatedSum(freeCrystal, payCrystal_); }
  std::int32_t FreeCrystal() const { return freeCrystal; }
  std::int32_t PayCrystal() const { return payCrystal_; }

  void SetCoin(std::int32_t value) { Set(coin, value); }
  void SetHeart(std::int32_t value) { Set(heart, value); }
  // Sets only the total that ResetFX() displays. The two functions below set the crystals themselves.
  void SetCrystal(std::int32_t value) { Set(crystal, value); }
  void SetFreeCrystal(std::int32_t value) { Set(freeCrystal, value); }
  void SetPayCrystal(std::int32_t value) { Set(payCrystal_, value); }

  // Sets the displayed amounts to the real ones.
  void ResetFX();

  engine::Stamp ChangedAt;
  engine::DateTime FxChangedAt;
  engine::ReactiveValue<std::int32_t> FxCoin, FxHeart, FxCrystal;

 private:
  void Set(std::int32_t& amount, std::int32_t value);

  std::int32_t coin = 0, heart = 0, crystal = 0, freeCrystal = 0, payCrystal_ = 0;
  std::array<engine::Subscription, 3> shown;
};
