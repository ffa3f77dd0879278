#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"

#include <functional>
#include <string>

namespace engine {
class Label;
}

// Calls `onTick` with the time left until `endAt` by the servers' clock: at once, and then every `everySeconds`. The
// first tick after `endAt` ends the countdown and calls `onOver` instead, which may end the subscription or begin
// another one. If the end may change, pass a function that returns it.
//
//   Countdown(order->CoolEndAt, 0.5, [this](TimeSpan left) { ShowTime(left); }, [this] { Redraw(); }).EndWith(timers);
engine::Subscription Countdown(engine::DateTime endAt, double everySeconds,
                               std::function<void(engine::TimeSpan left)> onTick, std::function<void()> onOver = {});
engine::Subscription Countdown(std::function<engine::DateTime()> endAt, double everySeconds,
                               std::function<void(engine::TimeSpan left)> onTick, std::function<void()> onOver = {});

// Writes the text that `age` returns into the label: at once, and then every second, because a screen may stay open for
// hours.
engine::Subscription ShowAge(engine::Label* label, std::function<std::string()> age);
