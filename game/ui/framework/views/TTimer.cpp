/*
 * Counts down to a moment on the server's or the device's clock. StartTimer() sets the moment,
 * Update() refreshes the label, and FireTimeOut() ends the count and raises onTimeOut once the
 * time is up. StopTimer() ends the count without raising it.
 */
#include "game/ui/framework/views/TTimer.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"

#include <algorithm>

static const engine::Declares<TTimer> declaredTTimer("TTimer", [](auto& type) {
  type.Field("label", &TTimer::label);
  type.Field("onTimeOut", &TTimer::onTimeOut);
  type.Field("isEndIn", &TTimer::isEndIn);
});

engine::Ref<TTimer> TTimer::current;

void TTimer::StartTimer(engine::DateTime newExpireAt, bool isLocalTime) {
  expireAt = newExpireAt;
  localTime = isLocalTime;
  playing = true;
  TryStartTimer();
}

void TTimer::TryStartTimer() {
  if (DiffTime() <= 0) FireTimeOut();
}

void TTimer::StopTimer() {
  playing = false;
  expireAt = engine::DateTime::MinValue();
  if (label) label->text = "";
}

double TTimer::DiffTime() const {
  engine::DateTime now = localTime ? engine::Clock::LocalNow() : ServerNow();
  return std::max((expireAt - now).TotalSeconds(), 0.0);
}

void TTimer::UpdateLabel(double seconds) {
  if (seconds == 0) return Write("");
  Write(funcStringFormat ? funcStringFormat(seconds)
                         : StringUtil::GetShortTimeSpanString(engine::TimeSpan::FromSeconds(seconds), true));
}

void TTimer::Write(const std::string& time) {
  if (label) label->text = isEndIn ? StringUtil::GetUIString("Event_End_In", time) : time;
}

void TTimer::FireTimeOut() {
  Write("");
  // Cleared before the event is raised, so a handler can call StartTimer() again and the new
  // countdown stays on.
  playing = false;
  if (current || onTimeOut.IsEmpty()) return;
  current = this;
  engine::Event(onTimeOut).Raise(engine::Ref<engine::Component>(this));
  current = nullptr;
}

void TTimer::Start() {
  // StartTimer() may have run before Start(); the label is then left alone.
  if (!playing && label) label->text = "";
}

void TTimer::Update() {
  if (!playing) return;
  double seconds = DiffTime();
  // Between 0 and 1 second nothing is written, so at 0.4 seconds the last text still stands.
  if (seconds >= 1) {
    UpdateLabel(seconds);
  } else if (seconds == 0) {
    FireTimeOut();
  }
}
