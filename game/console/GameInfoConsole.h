#pragma once

#include "game/console/ConsoleView.h"

// A window that shows the build, the servers and the account. A touch closes it.
class GameInfoConsole final : public ConsoleView {
 public:
  void Start() override;
  void Update() override;
  void OnTouchView();

 private:
  Console console_{"GameInfo", false};
};
