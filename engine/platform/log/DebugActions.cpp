/*
 * Keeps the actions in one map, sorted by name; All() returns the map itself, so later additions
 * appear in it.
 */
#include "engine/platform/log/DebugActions.h"

namespace engine::DebugActions {
namespace {

std::map<std::string, std::function<void()>> actions;

}  // namespace

void Add(const std::string& name, std::function<void()> action) { actions[name] = std::move(action); }
const std::map<std::string, std::function<void()>>& All() { return actions; }

}  // namespace engine::DebugActions
