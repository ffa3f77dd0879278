#pragma once

#include "game/console/IConsoleCommand.h"
#include "game/npc/behaviortree/Blackboard.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Runs what is typed into the developer console. A command is found even when its name is not typed quite right.
class ConsoleExecutor {
 public:
  void Add(std::shared_ptr<IConsoleCommand> command);
  void Reset();

  // What parameters can speak of: always the general variables, and in a town that is active also the town and the
  // player.
  void SetStaticVariables();

  // A line is the command's name and its parameters. A name that nothing resembles is passed over in silence.
  void Execute(std::string_view commandLine);
  // The command whose name is most like this one, the first registered among equals; nothing when none is like it.
  std::shared_ptr<IConsoleCommand> FindBestCommand(std::string_view name) const;

  void PrintUsage(const IConsoleCommand& command) const;
  void PrintUsage(std::string_view name) const;
  void PrintHelp() const;

  // In lower case, without blanks.
  static std::string ConvertString(std::string_view text);

  BehaviorTree::Blackboard Blackboard;

 private:
  std::vector<std::shared_ptr<IConsoleCommand>> commands_;
};
