/*
 * Stamps real and displayed amounts separately.
 */
#include "game/data/avatar/AvatarMoneyData.h"

#include "engine/platform/time/Clock.h"

AvatarMoneyData::AvatarMoneyData() {
  // The callback captures this, so the object must stay at its address while the subscriptions
  // last.
  auto stamp = [this] { FxChangedAt = engine::Clock::LocalNow(); };
  shown = {FxCoin.Subscribe(stamp), FxHeart.Subscribe(stamp), FxCrystal.Subscribe(stamp)};
}

void AvatarMoneyData::Set(std::int32_t& amount, std::int32_t value) {
  amount = value;
  ChangedAt.Touch();
}

void AvatarMoneyData::ResetFX() {
  FxCoin = coin;
  FxHeart = heart;
  FxCrystal = crystal;
}
