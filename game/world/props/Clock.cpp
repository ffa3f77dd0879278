/*
 * Once a second, turns whichever hands are set to the device's local time or, for a town clock, to
 * UTC plus the town's time zone.
 */
#include "game/world/props/Clock.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"

static const engine::Declares<Clock> declaredClock("Clock", [](auto& type) {
  type.Field("hourHand", &Clock::hourHand);
  type.Field("minuteHand", &Clock::minuteHand);
  type.Field("secondHand", &Clock::secondHand);
  type.Field("townClock", &Clock::townClock);
});

void Clock::Update() {
  timer_ += engine::Clock::DeltaTime();
  if (timer_ < 1) return;
  // Keeps the remainder: a tick at 1.02 s leaves 0.02, so the ticks do not drift.
  timer_ -= 1;

  const auto& town = DataManager::Instance().Town;
  if (townClock && !town) return;
  engine::DateTime now = townClock ? engine::Clock::UtcNow() + town->TimeZone : engine::Clock::LocalNow();
  // At 15:30 this gives 450 + 15 = 465 degrees, a full turn plus 105.
  if (hourHand) hourHand->SetLocalAngles({0, 0, now.Hour() * 30 + now.Minute() * 0.5f});
  if (minuteHand) minuteHand->SetLocalAngles({0, 0, now.Minute() * 6 + now.Second() / 10.f});
  if (secondHand) secondHand->SetLocalAngles({0, 0, now.Second() * 6.f});
}
