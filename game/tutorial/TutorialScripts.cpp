#include "game/tutorial/TutorialScripts.h"

#include "game/tutorial/TutorialBase.h"

#include <map>
#include <string>

namespace TutorialScripts {

// Created at the first call, because the lessons are registered while global variables are initialised.
static std::map<std::string, Maker, std::less<>>& Makers() {
  static std::map<std::string, Maker, std::less<>> makers;
  return makers;
}

void Add(std::string_view className, Maker maker) { Makers()[std::string(className)] = std::move(maker); }

std::shared_ptr<TutorialBase> Make(std::string_view className) {
  auto found = Makers().find(className);
  return found == Makers().end() ? nullptr : found->second();
}

}  // namespace TutorialScripts
