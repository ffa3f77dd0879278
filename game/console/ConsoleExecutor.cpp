/*
 * Keeps the registered commands and runs the one whose name comes closest to the first word of a
 * typed line. Execute() splits the line, normalises that word, lets FindBestCommand() choose, and
 * hands the other words to the command together with the blackboard. A command that does not
 * succeed has its usage printed. SetStaticVariables() stores what it finds at the moment of the
 * call, so it has to run again after the town or the avatar has changed.
 */
#include "game/console/ConsoleExecutor.h"

#include "engine/platform/formats/Ascii.h"
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/core/events/EventParam.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/Debug.h"
#include "game/npc/variables/Variables.h"
#include "game/text/JaroWinklerDistance.h"
#include "game/text/StringUtil.h"

namespace {

// Names that are less similar than this do not match.
constexpr double kLikeness = 0.7f;

// Indexed by the numeric value of a command's category, so the order here must match that enum.
constexpr std::string_view kCategories[] = {"Hacks", "System", "Analysis", "Shortcuts", "Misc"};

}  // namespace

void ConsoleExecutor::Add(std::shared_ptr<IConsoleCommand> command) { commands_.push_back(std::move(command)); }
void ConsoleExecutor::Reset() { commands_.clear(); }

void ConsoleExecutor::SetStaticVariables() {
  // Cleared first, because the early return below would otherwise leave the variables of a town
  // that the player has left.
  Blackboard.Clear();
  Blackboard.SetStaticVar("NpcRef", std::make_shared<NpcRefVariable>());
  Blackboard.SetStaticVar("BuildingRef", std::make_shared<BuildingRefVariable>());
  Blackboard.SetStaticVar("String", std::make_shared<StringDictionaryVariable>());
  Blackboard.SetStaticVar("Logic", std::make_shared<LogicVariable>());
  Blackboard.SetStaticVar("Math", std::make_shared<MathVariable>());
  Blackboard.SetStaticVar("DateTime", std::make_shared<DateTimeVariable>());
  if (!GameManager::IsTownScene() || !GameManager::IsTownActive()) return;

  Blackboard.SetStaticVar("World", std::make_shared<WorldSceneVariable>());
  Blackboard.SetStaticVar("Town", std::make_shared<TownVariable>());
  if (auto me = AvatarManager::Instance().GetMyAvatar()) {
    Blackboard.SetStaticVar("Player", std::make_shared<CharacterVariable>(me->Identity, me->Character));
    Blackboard.SetStaticVar("MyAvatar", std::make_shared<AvatarDataVariable>(me));
  }
}

std::string ConsoleExecutor::ConvertString(std::string_view text) {
  std::string name = engine::Ascii::ToLower(text);
  std::erase(name, ' ');
  return name;
}

void ConsoleExecutor::Execute(std::string_view commandLine) {
  std::vector<std::string> words = StringUtil::ParseText(commandLine, ", ", '"');
  if (words.empty()) return;
  auto command = FindBestCommand(ConvertString(words.front()));
  if (!command) return;
  words.erase(words.begin());
  // Without this, the command would receive one empty parameter instead of none.
  if (words.size() == 1 && words.front().empty()) words.clear();  // only a blank followed the name

  try {
    switch (command->Execute(EventParam(std::move(words), Blackboard))) {
      case ConsoleCommandResult::Succeed:
        return;
      case ConsoleCommandResult::SyntexError:
        DevCon::LogError("Syntax Error.");
        break;
      case ConsoleCommandResult::InvalidParams:
        DevCon::LogError("Invalid Parameter.");
        break;
      default:
        DevCon::LogError("Error.");
        break;
    }
  } catch (const std::exception& e) {
    DevCon::LogError("Error: {}", e.what());
  }
  // Reached after each outcome except Succeed, exceptions included.
  PrintUsage(*command);
}

std::shared_ptr<IConsoleCommand> ConsoleExecutor::FindBestCommand(std::string_view name) const {
  std::shared_ptr<IConsoleCommand> best;
  double bestScore = kLikeness;
  for (auto& command : commands_) {
    double score =
        JaroWinklerDistance::proximity(engine::Ascii::ToLower(name), engine::Ascii::ToLower(command->GetCommand()));
    // A later command must beat the best score, not just equal it. With scores of 0.8, 0.9 and
    // 0.9, the second command wins.
    if (score <= bestScore) continue;
    best = command;
    bestScore = score;
  }
  return best;
}

void ConsoleExecutor::PrintUsage(const IConsoleCommand& command) const {
  DevCon::Log("{}: {}", command.GetCommand(), command.GetDescription());
  for (const std::string& line : command.GetUsage()) DevCon::Log("  {}", line);
}

void ConsoleExecutor::PrintUsage(std::string_view name) const {
  auto command = FindBestCommand(name);
  // An unknown name gets the usage of Help. If that is not registered either, nothing is printed.
  if (!command) command = FindBestCommand("Help");
  if (command) PrintUsage(*command);
}

void ConsoleExecutor::PrintHelp() const {
  // Goes through all commands once per category, so they come out grouped but keep their order of
  // registration. The heading is printed with the first match, so an empty category has none.
  for (int category = 0; category < static_cast<int>(std::size(kCategories)); category++) {
    bool isFirst = true;
    for (auto& command : commands_) {
      if (static_cast<int>(command->GetCategory()) != category) continue;
      if (std::exchange(isFirst, false)) DevCon::Log("[FFCC00]== {} ==[-]", kCategories[category]);
      DevCon::Log("{}: {}", command->GetCommand(), command->GetDescription());
    }
  }
}
