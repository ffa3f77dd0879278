#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"

#include <functional>
#include <string>

namespace engine {
class Label;
}

// Tells how long it is until a moment of the servers' time: at once, and then every so many seconds. The first tick
// after that moment tells nothing but ends it, and then the last handler runs, which may end the subscription or begin
// another. A moment that may move is given as a function.
//
//   Countdown(order->CoolEndAt, 0.5, [this](TimeSpan left) { ShowTime(left); }, [this] { Redraw(); }).EndWith(timers);
engine::Subscription Countdown(engine::DateTime endAt, double everySeconds,
                               std::function<void(engine::TimeSpan left)> onTick, std::function<void()> onOver = {});
engine::Subscription Countdown(std::function<engine::DateTime()> endAt, double everySeconds,
                               std::function<void(engine::TimeSpan left)> onTick, std::function<void()> onOver = {});

// Writes how long ago something was: at once, and again each second, for a screen may stay open for hours.
engine::Subscription ShowAge(engine::Label* label, std::function<std::string()> age);
