#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Guard.h"
#include "game/net/transport/INetClient.h"
#include "game/text/NameText.h"

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {
class SceneObject;
}
namespace engine::thrift {
class Record;
}
class LockableBase;

// A request that was sent. Its callers add what they want to do about the answer:
//
//   NetworkHelper::SendSiteOpen(slotNo)
//       ->Unlock(site)
//       ->OnSuccess(object, [this] { Close(); })
//       ->OnUnderflowMoney(OpenShop);
//
// The answer may come after the screen that asked is gone. So a handler that uses `this` also names the object with
// which it lives; any other handler captures only numbers, shared data and Refs.
//
// A screen that shows a wait panel stops it with a guard. The guard is released when the request ends, also without an
// answer and after the screen is gone:
//
//   NetworkHelper::SendMail()->Releasing(NetworkHelper::Guard([panel] { if (panel) panel->Stop(); }));
//
// When the answer arrives, the Ack handler is called first. Then these run as jobs, in this order: the guards are
// released; the OnSuccess handlers run or, after a failure, the OnCatch handlers for its result and all OnFailure
// handlers; the Then handlers run; and the player is told of a failure that no OnCatch handler has caught, unless
// NoAutoWarning() was called.
//
// Dispose() is called after the answer, or when none will come. It releases the guards and drops the handlers with all
// that they hold. Handlers that are added later are dropped at once.
class NetMessageContext final : public IDisposable, public std::enable_shared_from_this<NetMessageContext> {
 public:
  using Pointer = std::shared_ptr<NetMessageContext>;
  using Record = engine::thrift::Record;
  using NetMessageHandler = std::function<void(const std::shared_ptr<Record>& ack, const Pointer& context)>;
  // Returns the name of an answer's result, which is "Success" if the request succeeded.
  using ResultGetter = std::function<std::string(const Record* ack)>;
  using Target = engine::Ref<engine::SceneObject>;

  // Sets the handler for the answer. With a type `T`, the handler gets the answer as a T, or nullptr if the answer has
  // another type. With a `getter` for the result, the player is also told of failures.
  void Ack(NetMessageHandler handler);
  template <class T, class Handler>
  void Ack(Handler handler) {
    Ack([handler = std::move(handler)](const std::shared_ptr<Record>& ack, const Pointer& context) {
      handler(std::dynamic_pointer_cast<T>(ack), context);
    });
  }
  template <class T, class Getter, class Handler>
  Pointer Ack(Getter getter, Handler handler) {
    Ack<T>(std::move(handler));
    return WithResult([getter = std::move(getter)](const Record* ack) { return getter(dynamic_cast<const T*>(ack)); });
  }
  Pointer WithResult(ResultGetter getter);
  // Like Ack(), but calls the handler in a job.
  void AckAsJob(NetMessageHandler handler);

  // Releases the guard when the request ends, whether it has succeeded, failed or got no answer.
  Pointer Releasing(NetworkHelper::Guard guard);
  Pointer Unlock(std::shared_ptr<LockableBase> lockable) {
    return Releasing(NetworkHelper::Guard(std::move(lockable)));
  }

  // With a `target`, the action runs only if that object still exists.
  Pointer OnSuccess(Core::Action<> action);
  Pointer OnSuccess(Target target, Core::Action<> action);
  // Calls the handler with the answer, for data that only the caller needs:
  //
  //   SendFriendSearch(number)
  //       ->OnSuccess<Kivra::FriendSearchAck>(object, [this](auto& ack) { ShowFound(ack.FindFriend()); });
  template <class T, class Handler>
  Pointer OnSuccess(Target target, Handler handler) {
    return OnSuccess(target, [self = shared_from_this(), handler = std::move(handler)] {
      if (auto ack = std::dynamic_pointer_cast<T>(self->Payload)) handler(*ack);
    });
  }
  // Catches a failure. Without an action, the player does not hear of it.
  Pointer OnCatch(std::string result, Core::Action<> action = {});
  Pointer OnCatch(std::string result, GOAction<>::Pointer action);
  Pointer OnCatch(std::string result, Target target, Core::Action<> action);
  template <class Result, class... A>
    requires std::is_enum_v<Result>
  Pointer OnCatch(Result result, A... action) {
    return OnCatch(NameText(result), std::move(action)...);
  }
  // These actions get the result's name, unless they take none.
  Pointer OnFailure(Core::Action<std::string> action);
  Pointer OnFailure(Core::Action<> action);
  Pointer OnFailure(GOAction<>::Pointer action);
  Pointer OnFailure(Target target, Core::Action<std::string> action);
  Pointer Then(Core::Action<std::string> action);
  Pointer Then(Core::Action<> action);
  Pointer Then(GOAction<>::Pointer action);
  Pointer Then(Target target, Core::Action<std::string> action);
  // Tells the action whether the request has succeeded, also if there is no answer.
  Pointer Then(GOAction<bool>::Pointer action);
  Pointer NoAutoWarning();

  // OnCatch() for common shortages and full stores. The arguments are an action, or a target and an action.
  template <class... A>
  Pointer OnUnderflowMoney(A... action) {
    return OnCatch("UnderflowMoney", std::move(action)...);
  }
  template <class... A>
  Pointer OnUnderflowCrystal(A... action) {
    return OnCatch("UnderflowCrystal", std::move(action)...);
  }
  template <class... A>
  Pointer OnUnderflowToken(A... action) {
    return OnCatch("UnderflowToken", std::move(action)...);
  }
  template <class... A>
  Pointer OnUnderflowStuff(A... action) {
    return OnCatch("UnderflowStuff", std::move(action)...);
  }
  template <class... A>
  Pointer OnUnderflowTicket(A... action) {
    return OnCatch("UnderflowTicket", std::move(action)...);
  }
  template <class... A>
  Pointer OnOverflowClothBag(A... action) {
    return OnCatch("OverflowClothBag", std::move(action)...);
  }
  template <class... A>
  Pointer OnOverflowStorage(A... action) {
    return OnCatch("OverflowStorage", std::move(action)...);
  }
  template <class... A>
  Pointer OnOverflowStuff(A... action) {
    return OnCatch("OverflowStuff", std::move(action)...);
  }

  void SetUserData(std::any userData) { UserData = std::move(userData); }

  // Returns a routine that ends when the request has ended and the jobs of its answer have run. Jobs must not wait for
  // it, because it waits for the queue that they block.
  engine::Routine ToCoroutine();

  // Called with the answer when it arrives.
  void Run(std::shared_ptr<Record> ack);
  // Called on the main thread only.
  void Dispose() override;
  bool IsDisposed() const { return isDisposed_; }

  std::shared_ptr<Record> Payload;  // the answer; nullptr until it arrives
  std::any UserData;                // for the caller's own use

 private:
  struct CatchHandler {
    std::string Result;
    Core::Action<> Action;
  };
  struct Handlers {
    ResultGetter result;
    NetMessageHandler ack;
    std::vector<Core::Action<>> success;
    std::vector<CatchHandler> catches;
    std::vector<Core::Action<std::string>> failure, then;
  };

  // Chain() returns this context. It drops the handlers if the request has ended.
  Pointer Chain();
  void CarryOut();
  // Queues the handlers for a failure. Returns whether an OnCatch handler has caught it.
  bool PushFailure(const std::string& result);

  bool ackAsJob_ = false;
  bool isRunning_ = false;
  bool isDisposed_ = false;
  bool alertFailure_ = false;
  std::shared_ptr<bool> hasSucceeded_ = std::make_shared<bool>(false);
  std::vector<NetworkHelper::Guard> guards_;
  Handlers handlers_;
};
