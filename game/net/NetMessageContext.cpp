/*
 * Collects the handlers for one request and turns them into jobs when its answer arrives. Run()
 * stores the answer, CarryOut() calls or queues the ack handler and queues the rest, and Dispose()
 * then ends the request. The functions that add handlers finish in Chain(), which empties the
 * handler lists once the context is disposed and no longer running. Adding a handler too late is
 * therefore harmless, and a guard that comes too late is released on the spot.
 */
#include "game/net/NetMessageContext.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/thrift/RecordType.h"
#include "game/core/jobs/JobHelper.h"
#include "game/jobs/MessageJobs.h"

using Pointer = NetMessageContext::Pointer;

namespace {

// The target is tested when the action runs, not when it is added. The action is tested too,
// because this wrapper is never empty itself and would otherwise call an empty action.
template <class... T>
Core::Action<T...> Guard(NetMessageContext::Target target, Core::Action<T...> action) {
  return [target, action = std::move(action)](T... arguments) {
    if (target && action) action(arguments...);
  };
}

// A null pointer becomes an empty action instead of a wrapper that would dereference it.
// WhateverResult() keeps an empty action empty in the same way.
Core::Action<> CallbackOf(GOAction<>::Pointer action) {
  return action ? Core::Action<>([action] { action->Do(); }) : Core::Action<>();
}

Core::Action<std::string> WhateverResult(Core::Action<> action) {
  if (!action) return {};
  return [action = std::move(action)](const std::string&) { action(); };
}

// The pointer is taken by value, so the context lives at least as long as the routine that waits
// for it.
engine::Routine WaitForEnd(Pointer context) {
  while (!context->IsDisposed()) co_yield nullptr;
  // Waits until a job behind those of the answer has run. A locked queue drops this job, so it is queued again in every
  // frame.
  auto isOver = std::make_shared<bool>(false);
  // The flag is shared because jobs queued in earlier frames may still run after this routine has
  // ended.
  while (!*isOver) {
    JobHelper::Push([isOver] { *isOver = true; });
    co_yield nullptr;
  }
}

}  // namespace

void NetMessageContext::Ack(NetMessageHandler handler) {
  handlers_.ack = std::move(handler);
  ackAsJob_ = false;
  Chain();
}

void NetMessageContext::AckAsJob(NetMessageHandler handler) {
  handlers_.ack = std::move(handler);
  ackAsJob_ = true;
  Chain();
}

Pointer NetMessageContext::WithResult(ResultGetter getter) {
  handlers_.result = std::move(getter);
  alertFailure_ = true;
  return Chain();
}

Pointer NetMessageContext::Releasing(NetworkHelper::Guard guard) {
  if (isDisposed_) {
    guard.Release();
  } else {
    guards_.push_back(std::move(guard));
  }
  return Chain();
}

Pointer NetMessageContext::OnSuccess(Core::Action<> action) {
  handlers_.success.push_back(std::move(action));
  return Chain();
}
Pointer NetMessageContext::OnSuccess(Target target, Core::Action<> action) {
  return OnSuccess(Guard(target, std::move(action)));
}

Pointer NetMessageContext::OnCatch(std::string result, Core::Action<> action) {
  handlers_.catches.push_back({std::move(result), std::move(action)});
  return Chain();
}
Pointer NetMessageContext::OnCatch(std::string result, GOAction<>::Pointer action) {
  return OnCatch(std::move(result), CallbackOf(std::move(action)));
}
Pointer NetMessageContext::OnCatch(std::string result, Target target, Core::Action<> action) {
  return OnCatch(std::move(result), Guard(target, std::move(action)));
}

Pointer NetMessageContext::OnFailure(Core::Action<std::string> action) {
  handlers_.failure.push_back(std::move(action));
  return Chain();
}
Pointer NetMessageContext::OnFailure(Core::Action<> action) { return OnFailure(WhateverResult(std::move(action))); }
Pointer NetMessageContext::OnFailure(GOAction<>::Pointer action) { return OnFailure(CallbackOf(std::move(action))); }
Pointer NetMessageContext::OnFailure(Target target, Core::Action<std::string> action) {
  return OnFailure(Guard(target, std::move(action)));
}

Pointer NetMessageContext::Then(Core::Action<std::string> action) {
  handlers_.then.push_back(std::move(action));
  return Chain();
}
Pointer NetMessageContext::Then(Core::Action<> action) { return Then(WhateverResult(std::move(action))); }
Pointer NetMessageContext::Then(GOAction<>::Pointer action) { return Then(CallbackOf(std::move(action))); }
Pointer NetMessageContext::Then(Target target, Core::Action<std::string> action) {
  return Then(Guard(target, std::move(action)));
}
Pointer NetMessageContext::Then(GOAction<bool>::Pointer action) {
  if (!action) return Chain();
  // Without an answer, the guard is released when the handlers are dropped.
  NetworkHelper::Guard tell([action, hasSucceeded = hasSucceeded_] { action->Do(*hasSucceeded); });
  // The success flag is captured as a shared pointer and read only on release, by which time
  // CarryOut() has set it. It stays false if no answer comes.
  return Then([tell] { tell.Release(); });
}

Pointer NetMessageContext::NoAutoWarning() {
  alertFailure_ = false;
  return Chain();
}

engine::Routine NetMessageContext::ToCoroutine() { return WaitForEnd(shared_from_this()); }

void NetMessageContext::Run(std::shared_ptr<Record> ack) {
  Pointer self = shared_from_this();
  Payload = std::move(ack);
  // While this is set, Chain() leaves the handlers alone. Otherwise a handler that calls Dispose()
  // would clear the lists that CarryOut() is still walking through.
  isRunning_ = true;
  try {
    CarryOut();
  } catch (...) {
    // Whatever was not yet queued is lost, but Dispose() below still releases the guards that are
    // left.
    engine::LogException(fmt::format("the answer {}", Payload->GetRecordType().name));
  }
  isRunning_ = false;
  Dispose();
}

void NetMessageContext::CarryOut() {
  std::string result = handlers_.result ? handlers_.result(Payload.get()) : "";
  if (handlers_.ack && ackAsJob_) {
    JobHelper::Push([self = shared_from_this(), handler = handlers_.ack] { handler(self->Payload, self); });
  } else if (handlers_.ack) {
    handlers_.ack(Payload, shared_from_this());
  }
  // The list is emptied first, so Dispose() does not release the same guards again.
  for (auto& guard : std::exchange(guards_, {})) guard.QueueRelease();
  bool isSettled = true;
  if (result == "Success") {
    *hasSucceeded_ = true;
    for (auto& action : handlers_.success) JobHelper::Push(action);
  } else {
    isSettled = PushFailure(result);
  }
  for (auto& action : handlers_.then) JobHelper::PushIf(action, [action, result] { action(result); });
  if (alertFailure_ && !isSettled) JobHelper::Push(Jobs::WarningMessage(result, Payload));
}

// Every matching catch handler is queued, and the failure handlers are queued whether or not one
// matched. With the result "UnderflowMoney", an OnCatch() for that name returns true and
// suppresses the warning; an OnFailure() handler alone does not.
bool NetMessageContext::PushFailure(const std::string& result) {
  bool isCaught = false;
  for (auto& handler : handlers_.catches) {
    if (handler.Result != result) continue;
    JobHelper::Push(handler.Action);
    isCaught = true;
  }
  for (auto& action : handlers_.failure) JobHelper::PushIf(action, [action, result] { action(result); });
  return isCaught;
}

void NetMessageContext::Dispose() {
  // Set before the guards are released, so a guard that is added during a release is itself
  // released at once.
  isDisposed_ = true;
  for (auto& guard : std::exchange(guards_, {})) guard.Release();
  Chain();
}

Pointer NetMessageContext::Chain() {
  // Keeps this context alive: a handler may hold the last pointer to it, and destroying the handlers may run code that
  // calls this context.
  Pointer self = weak_from_this().lock();
  // The handlers are moved out before they are destroyed, so code that their destruction sets off
  // finds empty lists if it calls this context again.
  if (isDisposed_ && !isRunning_) {
    Handlers dropped = std::exchange(handlers_, {});
  }
  return self;
}
