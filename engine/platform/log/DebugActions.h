#pragma once

#include <functional>
#include <map>
#include <string>

// Named actions for developers' tools. No screen of the game offers them.
namespace engine::DebugActions {

// Replaces an action of the same name.
void Add(const std::string& name, std::function<void()> action);
const std::map<std::string, std::function<void()>>& All();

}  // namespace engine::DebugActions
