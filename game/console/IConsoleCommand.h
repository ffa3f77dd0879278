/*
 * The contract between the console and its commands: texts that describe a command, and Execute(),
 * which tells how it went.
 */
#pragma once

#include <string>
#include <vector>

class EventParam;

// Success is 1, not 0, so a result must be compared with Succeed and not tested for zero.
enum class ConsoleCommandResult { SyntexError = 0, Succeed = 1, InvalidParams = 2, ProposedConditions = 3 };
enum class CommandCategory { Hacks = 0, System = 1, Analysis = 2, Shortcuts = 3, Misc = 4 };

// A command that a developer can type into the console.
class IConsoleCommand {
 public:
  virtual ~IConsoleCommand() = default;
  virtual ConsoleCommandResult Execute(const EventParam& param) = 0;
  virtual CommandCategory GetCategory() const = 0;
  virtual std::string GetCommand() const = 0;
  virtual std::string GetDescription() const = 0;
  virtual std::vector<std::string> GetUsage() const = 0;
};
