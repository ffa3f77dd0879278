#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/foundation/SaturatedSum.h"

#include <array>
#include <cstdint>

// The player's money: the real amounts, and those that are shown until the effects that bring the rest have landed.
class AvatarMoneyData {
 public:
  AvatarMoneyData();

  std::int32_t Coin() const { return coin; }
  std::int32_t Heart() const { return heart; }
  // All crystals, the free and the paid ones.
  std::int32_t Crystal() const { return SaturatedSum(freeCrystal, payCrystal_); }
  std::int32_t FreeCrystal() const { return freeCrystal; }
  std::int32_t PayCrystal() const { return payCrystal_; }

  void SetCoin(std::int32_t value) { Set(coin, value); }
  void SetHeart(std::int32_t value) { Set(heart, value); }
  // The total that is shown after a ResetFX; the crystals themselves are counted by the two below.
  void SetCrystal(std::int32_t value) { Set(crystal, value); }
  void SetFreeCrystal(std::int32_t value) { Set(freeCrystal, value); }
  void SetPayCrystal(std::int32_t value) { Set(payCrystal_, value); }

  // Lets everything that is shown be what it really is.
  void ResetFX();

  engine::Stamp ChangedAt;
  engine::DateTime FxChangedAt;
  engine::ReactiveValue<std::int32_t> FxCoin, FxHeart, FxCrystal;

 private:
  void Set(std::int32_t& amount, std::int32_t value);

  std::int32_t coin = 0, heart = 0, crystal = 0, freeCrystal = 0, payCrystal_ = 0;
  std::array<engine::Subscription, 3> shown;
};
