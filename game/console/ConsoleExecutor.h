#pragma once

#include "game/console/IConsoleCommand.h"
#include "game/npc/behaviortree/Blackboard.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Runs the commands that are typed into the developer console. Finds a command even if its name is slightly misspelt.
class ConsoleExecutor {
 public:
  void Add(std::shared_ptr<IConsoleCommand> command);
  void Reset();

  // Sets the variables that parameters can use: always the general ones, and in an active town also those of the town
  // and the player.
  void SetStaticVariables();

  // Runs a line, which consists of a command's name and its parameters. Does nothing if no command has a similar name.
  void Execute(std::string_view commandLine);
  // Returns the command with the most similar name, the first registered one if there are several. nullptr if no name
  // is similar enough.
  std::shared_ptr<IConsoleCommand> FindBestCommand(std::string_view name) const;

  void PrintUsage(const IConsoleCommand& command) const;
  void PrintUsage(std::string_view name) const;
  void PrintHelp() const;

  // Returns the text in lower case and without blanks.
  static std::string ConvertString(std::string_view text);

  BehaviorTree::Blackboard Blackboard;

 private:
  std::vector<std::shared_ptr<IConsoleCommand>> commands_;
};
