#include "game/net/NetMessageContext.h"

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/thrift/RecordType.h"
#include "game/core/jobs/JobHelper.h"
#include "game/foundation/LockableBase.h"
#include "game/jobs/MessageJobs.h"

using Pointer = NetMessageContext::Pointer;

namespace {

// Releases a lock when its turn comes, or when it turns out that it never will.
class Release {
 public:
  explicit Release(std::shared_ptr<LockableBase> lockable) : lockable_(std::move(lockable)) {}
  Release(const Release&) = delete;
  ~Release() { Do(); }
  void Do() {
    if (auto lockable = std::exchange(lockable_, {})) lockable->Unlock();
  }

 private:
  std::shared_ptr<LockableBase> lockable_;
};

template <class... T>
Core::Action<T...> Guard(NetMessageContext::Target target, Core::Action<T...> action) {
  return [target, action = std::move(action)](T... arguments) {
    if (target && action) action(arguments...);
  };
}

engine::Routine WaitForEnd(Pointer context) {
  while (!context->IsDisposed()) co_yield nullptr;
  // Behind the jobs that the end has brought. A locked queue takes none, so it is asked again.
  auto isOver = std::make_shared<bool>(false);
  while (!*isOver) {
    JobHelper::Push([isOver] { *isOver = true; });
    co_yield nullptr;
  }
}

}  // namespace

void NetMessageContext::Ack(NetMessageHandler handler) {
  ackHandler_ = std::move(handler);
  ackAsJob_ = false;
}

void NetMessageContext::AckAsJob(NetMessageHandler handler) {
  ackHandler_ = std::move(handler);
  ackAsJob_ = true;
}

Pointer NetMessageContext::WithResult(ResultGetter getter) {
  resultGetter_ = std::move(getter);
  alertFailure_ = true;
  return shared_from_this();
}

Pointer NetMessageContext::Unlock(std::shared_ptr<LockableBase> lockable) {
  if (isDisposed_) {
    Release now(std::move(lockable));
  } else if (lockable) {
    locks_.push_back(std::move(lockable));
  }
  return shared_from_this();
}

Pointer NetMessageContext::OnSuccess(Core::Action<> action) {
  successHandlers_.push_back(std::move(action));
  return shared_from_this();
}
Pointer NetMessageContext::OnSuccess(Target target, Core::Action<> action) {
  return OnSuccess(Guard(target, std::move(action)));
}

Pointer NetMessageContext::OnCatch(std::string result, Core::Action<> action) {
  catchHandlers_.push_back({std::move(result), std::move(action)});
  return shared_from_this();
}
Pointer NetMessageContext::OnCatch(std::string result, Target target, Core::Action<> action) {
  return OnCatch(std::move(result), Guard(target, std::move(action)));
}

Pointer NetMessageContext::OnFailure(Core::Action<std::string> action) {
  failureHandlers_.push_back(std::move(action));
  return shared_from_this();
}
Pointer NetMessageContext::OnFailure(Target target, Core::Action<std::string> action) {
  return OnFailure(Guard(target, std::move(action)));
}

Pointer NetMessageContext::Then(Core::Action<std::string> action) {
  thenHandlers_.push_back(std::move(action));
  return shared_from_this();
}
Pointer NetMessageContext::Then(Target target, Core::Action<std::string> action) {
  return Then(Guard(target, std::move(action)));
}

Pointer NetMessageContext::NoAutoWarning() {
  alertFailure_ = false;
  return shared_from_this();
}

engine::Routine NetMessageContext::ToCoroutine() { return WaitForEnd(shared_from_this()); }

void NetMessageContext::Run(std::shared_ptr<Record> ack) {
  Payload = std::move(ack);
  try {
    CarryOut();
  } catch (...) {
    engine::LogException(fmt::format("the answer {}", Payload->GetRecordType().name));
  }
  Dispose();
}

void NetMessageContext::CarryOut() {
  std::string result = resultGetter_ ? resultGetter_(Payload.get()) : "";
  if (ackHandler_ && ackAsJob_) {
    JobHelper::Push([self = shared_from_this()] { self->ackHandler_(self->Payload, self); });
  } else if (ackHandler_) {
    ackHandler_(Payload, shared_from_this());
  }
  for (auto& lockable : std::exchange(locks_, {})) {
    auto release = std::make_shared<Release>(std::move(lockable));
    JobHelper::Push([release] { release->Do(); });
  }
  bool isSettled = true;
  if (result == "Success") {
    for (auto& action : successHandlers_) JobHelper::Push(action);
  } else {
    isSettled = PushFailure(result);
  }
  for (auto& action : thenHandlers_) JobHelper::PushIf(action, [action, result] { action(result); });
  if (alertFailure_ && !isSettled) JobHelper::Push(Jobs::WarningMessage(result, Payload));
}

bool NetMessageContext::PushFailure(const std::string& result) {
  bool isCaught = false;
  for (auto& handler : catchHandlers_) {
    if (handler.Result != result) continue;
    JobHelper::Push(handler.Action);
    isCaught = true;
  }
  for (auto& action : failureHandlers_) JobHelper::PushIf(action, [action, result] { action(result); });
  return isCaught;
}

void NetMessageContext::Dispose() {
  isDisposed_ = true;
  for (auto& lockable : std::exchange(locks_, {})) lockable->Unlock();
}
