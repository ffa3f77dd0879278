#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// Counts down to the end of the servers' maintenance. The screen stays open until the player tries again or quits.
class RestartServerWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "RestartServer Widget";

  // `now` and `end` are times of the servers' clock.
  void SetData(engine::DateTime now, engine::DateTime end);

  void Start() override;
  void OnUpdateView() override;

  void OnClickYes();
  void OnClickNo();
  void OnNavigateBack() {}

 private:
  engine::Routine CountDown(engine::TimeSpan left);
};
