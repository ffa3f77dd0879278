/*
 * Builds the step observers with which the start-up reports errors. Both public functions go
 * through Watch(), which ignores the result of a step that succeeds and turns a failure into a
 * SystemResult for UIManager; they differ in the action passed along and in whether a completion
 * callback can be given.
 */
#include "game/core/start/GameObserver.h"

#include "engine/platform/log/Log.h"
#include "game/data/SystemResult.h"
#include "game/ui/framework/UIManager.h"

using GameObservable::StepObserver;
using ResultAction = UIManager::ResultAction;

namespace {

// Returns the result with which a step has failed. Other exceptions are logged and become UnknownResult.
std::shared_ptr<SystemResult> ReadFailure(const std::string& tag, const std::exception_ptr& failure) {
  try {
    // The type of an exception held in an exception_ptr can only be told by throwing it again.
    std::rethrow_exception(failure);
  } catch (const SystemResultException& e) {
    return e.SystemResult;
  } catch (const std::exception& e) {
    engine::LogError("{}: {}", tag, e.what());
  }
  return SystemResult::New(SystemResultCode::UnknownResult)->SetException(failure);
}

StepObserver Watch(std::string_view tag, ResultAction action, std::function<void()> completed = {}) {
  // The tag is copied, because the failure may come long after the text behind the string_view is
  // gone.
  auto tell = [tag = std::string(tag), action](const std::exception_ptr& failure) {
    UIManager::Instance().ProcessSystemResult(ReadFailure(tag, failure), action);
  };
  return StepObserver([](const std::shared_ptr<SystemResult>&) {}, std::move(tell), std::move(completed));
}

}  // namespace

StepObserver GameObserver::GetGameObserver(std::string_view tag, std::function<void()> completed) {
  return Watch(tag, ResultAction::Default, std::move(completed));
}

StepObserver GameObserver::GetGameObserverInTown(std::string_view tag) { return Watch(tag, ResultAction::RemainTown); }
