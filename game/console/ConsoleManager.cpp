/*
 * Creates the single console manager on first use, registers the debug commands, and opens or
 * closes the console window. The consoles belong to the manager, not to the window, so their lines
 * outlast it.
 */
#include "game/console/ConsoleManager.h"

#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/console/DebugTasks.h"
#include "game/core/config/GameConfig.h"

ConsoleManager& ConsoleManager::Instance() {
  // Never destroyed, because threads may still log while the process ends.
  static ConsoleManager& instance = *new ConsoleManager;
  return instance;
}

ConsoleManager::ConsoleManager()
    : CommandHistory(GameConfig::DevConsole::CommandHistoryLines),
      consoles_{{{"Cmd", false}, {"Log", true}, {"Net", true}, {"Quest", false}, {"Agent", false}}} {
  AddDebugTasks(Executor);
}

void ConsoleManager::Open() {
  if (!consoleUI_) {
    auto window = engine::Resources::Load<engine::Template>("Prefabs/Layout/DevConsole");
    if (!window) throw std::runtime_error("The template of the developer console is missing");
    consoleUI_ = engine::SceneObject::Instantiate(window->Root());
  }
  consoleUI_->SetActive(true);
  // Repeated at each opening, because the town may have changed since the last one.
  Executor.SetStaticVariables();
}

void ConsoleManager::Close() {
  if (consoleUI_) consoleUI_->Destroy();
  consoleUI_ = nullptr;
  // Otherwise the next window would find the old request to exit still set.
  reqExit_ = false;
}

bool ConsoleManager::IsOpened() const { return consoleUI_ && consoleUI_->IsActiveSelf(); }
