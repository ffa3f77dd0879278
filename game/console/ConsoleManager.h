#pragma once

#include "engine/scene/Ref.h"
#include "game/console/Console.h"
#include "game/console/ConsoleExecutor.h"

#include <array>
#include <string>

namespace engine {
class SceneObject;
}

// The developer's consoles, which collect the log even while their window is closed, and the commands that can be typed
// there. Any thread may log. Everything else must be called from the main thread.
class ConsoleManager {
 public:
  static constexpr int Cmd = 0, Flow = 1, Net = 2, Quest = 3, Agent = 4;
  static constexpr int Count = 5;

  static ConsoleManager& Instance();

  void Open();
  void Close();
  bool IsOpened() const;
  // Asks for the window to be closed in the next frame.
  void Exit() { reqExit_ = true; }
  bool HasToExit() const { return reqExit_; }

  Console& GetConsole(int index) { return consoles_.at(index); }
  // Returns the console that is shown.
  Console& GetConsole() { return GetConsole(ConsoleIndex); }
  void Clear(int index) { GetConsole(index).Clear(); }

  void Log(int index, std::string text) { GetConsole(index).Write(engine::LogLevel::Info, std::move(text)); }
  void LogWarning(int index, std::string text) { GetConsole(index).Write(engine::LogLevel::Warning, std::move(text)); }
  void LogError(int index, std::string text) { GetConsole(index).Write(engine::LogLevel::Error, std::move(text)); }

  void ExecuteCommand(std::string_view text) { Executor.Execute(text); }
  void PrintUsage(std::string_view text) { Executor.PrintUsage(text); }
  void PrintHelp() { Executor.PrintHelp(); }
  BehaviorTree::Blackboard& Blackboard() { return Executor.Blackboard; }

  int ConsoleIndex = Cmd;
  ConsoleExecutor Executor;
  ConsoleBuffer<std::string> CommandHistory;

 private:
  ConsoleManager();

  std::array<Console, Count> consoles_;
  engine::Ref<engine::SceneObject> consoleUI_;
  bool reqExit_ = false;
};
