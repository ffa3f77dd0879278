/*
 * Keeps the calls of an event in a list and runs them in the order they were added. A call runs
 * either an operation of a component, looked up by name when the call is added, or a callback.
 * Raise() goes through a copy of the list, so Remove() and Clear() also mark the calls themselves,
 * which is how a running Raise() knows to skip them.
 */
#include "engine/scene/Event.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Declarations.h"
#include "engine/scene/SceneWorld.h"

#include <stdexcept>
#include <utility>

namespace engine {

const std::shared_ptr<Event::List>& Event::Shared() const {
  if (!calls_) calls_ = std::make_shared<List>();
  return calls_;
}

std::shared_ptr<Event::Call> Event::Add(Call call) {
  Shared()->push_back(std::make_shared<Call>(std::move(call)));
  return calls_->back();
}

std::shared_ptr<Event::Call> Event::Add(std::function<void(const std::any&)> callback) {
  return Add(Call{std::move(callback)});
}

std::shared_ptr<Event::Call> Event::Add(std::function<void()> callback) {
  return Add([callback = std::move(callback)](const std::any&) { callback(); });
}

std::shared_ptr<Event::Call> Event::Add(Component* component, std::string_view operation, std::any argument) {
  const OperationDeclaration* found = component->Type().FindOperation(operation);
  if (!found) throw std::invalid_argument(fmt::format("{} has no operation {}", component->Type().Name(), operation));
  return Add(Call{{}, component, found, std::move(argument)});
}

void Event::Remove(const std::shared_ptr<Call>& call) {
  if (call && calls_ && std::erase(*calls_, call)) call->isRemoved = true;
}

void Event::Clear() {
  if (!calls_) return;
  for (auto& call : std::exchange(*calls_, {})) call->isRemoved = true;
}

void Event::Raise(const std::any& argument) const {
  if (IsEmpty()) return;
  // Calls that are added meanwhile are not in this copy and first run at the next Raise().
  for (const std::shared_ptr<Call>& call : List(*calls_)) {
    if (call->isRemoved) continue;
    // An argument stored with the call wins over the one given to Raise().
    const std::any& given = call->argument.has_value() ? call->argument : argument;
    if (call->operation) {
      if (call->component) SceneWorld::Call(*call->component, *call->operation, given);
      continue;
    }
    try {
      // A copy, because the callback may replace itself.
      auto callback = call->callback;
      if (callback) callback(given);
    } catch (...) {
      LogException("the callback of an event");
    }
  }
}

Event Event::CopyOperations() const {
  Event copy;
  if (!calls_) return copy;
  for (auto& call : *calls_) {
    // Callbacks stay behind with the original, since Redirect() could not change what they have
    // captured.
    if (call->operation) copy.Add(Call(*call));
  }
  return copy;
}

}  // namespace engine
