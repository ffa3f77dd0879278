#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <functional>
#include <string>

namespace engine {
class Label;
}

// Shows how long something still takes or lasts, and says when the time is over.
class TTimer final : public engine::Component {
 public:
  engine::Ref<engine::Label> label;
  engine::Event onTimeOut;
  // Writes the seconds in its own way.
  std::function<std::string(double seconds)> funcStringFormat;
  bool isEndIn = false;  // "Ends in 2 h"

  // By the server's clock, or by that of the device. What is due already fires at once.
  void StartTimer(engine::DateTime newExpireAt, bool isLocalTime);
  void TryStartTimer();
  void StopTimer();
  bool IsPlaying() const { return playing; }

  void UpdateLabel(double seconds);
  // The seconds that are left.
  double DiffTime() const;
  void FireTimeOut();

  void Start() override;
  void Update() override;

  // The one whose onTimeOut runs now. Those that end meanwhile run nobody's.
  static engine::Ref<TTimer> current;

 private:
  void Write(const std::string& time);

  bool localTime = false;
  engine::DateTime expireAt;
  bool playing = false;
};
