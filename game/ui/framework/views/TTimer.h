#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <functional>
#include <string>

namespace engine {
class Label;
}

// Shows the time that is left, and calls onTimeOut at its end.
class TTimer final : public engine::Component {
 public:
  engine::Ref<engine::Label> label;
  engine::Event onTimeOut;
  // Returns the text for the time that is left. If not set, the usual short form is shown.
  std::function<std::string(double seconds)> funcStringFormat;
  bool isEndIn = false;  // whether the text reads "Ends in 2 h" instead of "2 h"

  // `isLocalTime` tells whether `newExpireAt` is by the device's clock instead of the server's. A time in the past
  // calls onTimeOut at once.
  void StartTimer(engine::DateTime newExpireAt, bool isLocalTime);
  void TryStartTimer();
  void StopTimer();
  bool IsPlaying() const { return playing; }

  void UpdateLabel(double seconds);
  // Returns the seconds that are left, at least 0.
  double DiffTime() const;
  void FireTimeOut();

  void Start() override;
  void Update() override;

  // The timer whose onTimeOut is running. Other timers that end meanwhile don't call theirs.
  static engine::Ref<TTimer> current;

 private:
  void Write(const std::string& time);

  bool localTime = false;
  engine::DateTime expireAt;
  bool playing = false;
};
