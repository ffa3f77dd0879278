/*
 * Setting experience leaves the displayed values behind until ResetFX() copies them.
 */
#include "game/data/avatar/AvatarStatData.h"

#include "engine/platform/time/Clock.h"

void AvatarStatData::SetExp(std::int32_t value) {
  exp = value;
  ExpChangedAt = engine::Clock::LocalNow();
}

void AvatarStatData::ResetFX() {
  FxExp = exp;
  FxMaxExp = MaxExp;
}
