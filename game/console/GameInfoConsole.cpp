/*
 * Takes a snapshot of the GameInfo report when the window starts and shows it through a console of
 * its own.
 */
#include "game/console/GameInfoConsole.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "game/console/GameInfo.h"

static const engine::Declares<GameInfoConsole> declaredGameInfoConsole("GameInfoConsole", [](auto& type) {
  type.Field("commandLine", &GameInfoConsole::commandLine);
  type.Operation("OnTouchView", &GameInfoConsole::OnTouchView);
});

void GameInfoConsole::Start() {
  current_ = &console_;
  FindLabels();
  std::string report = GameInfo::GetGameInfo();
  // Writes one entry for each line break: "a\nb\n" gives "a" and "b". Text after the last break
  // would be left out, so the report must end with one.
  for (std::size_t start = 0, end; (end = report.find('\n', start)) != std::string::npos; start = end + 1) {
    console_.Write(engine::LogLevel::Info, report.substr(start, end - start));
  }
  UpdateView();
}

void GameInfoConsole::Update() {
  if (!HandleScrollKeys() && !HandleReturn() && HasNews()) UpdateView();
}

void GameInfoConsole::OnTouchView() { object->Destroy(); }
