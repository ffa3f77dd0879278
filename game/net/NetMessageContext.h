#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Guard.h"
#include "game/net/transport/INetClient.h"

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {
class SceneObject;
}
namespace engine::thrift {
class Record;
}
class LockableBase;

// A request on its way, for whoever wants to do something about its answer:
//
//   NetworkHelper::SendSiteOpen(slotNo)
//       ->Unlock(site)
//       ->OnSuccess(object, [this] { Close(); })
//       ->OnUnderflowMoney(OpenShop);
//
// The answer may come when the screen that asked is gone. So a handler that uses `this` names the object with which it
// lives; any other captures only numbers, shared data and Refs.
//
// A screen that waits hangs its waiting on the request, which ends for everybody, whatever becomes of either:
//
//   NetworkHelper::SendMail()->Releasing(NetworkHelper::Guard([panel] { if (panel) panel->Stop(); }));
//
// When the answer has arrived, its handler runs, and then, as jobs and in this order: the guards are released; the
// handlers for success run, or those for that particular result and those for any failure; the handlers for every
// outcome run; and the player is told of a failure, unless somebody has caught it.
//
// A context that is disposed of has no answer to come. It releases its guards and lets go of its handlers, with all
// that they hold; those that are added later are let go at once.
class NetMessageContext final : public IDisposable, public std::enable_shared_from_this<NetMessageContext> {
 public:
  using Pointer = std::shared_ptr<NetMessageContext>;
  using Record = engine::thrift::Record;
  using NetMessageHandler = std::function<void(const std::shared_ptr<Record>& ack, const Pointer& context)>;
  // The name of an answer's result. "Success" is success.
  using ResultGetter = std::function<std::string(const Record* ack)>;
  using Target = engine::Ref<engine::SceneObject>;

  // Who answers. The typed forms hand over the answer as what it is, or nothing when it is something else; the one with
  // a result also lets the player know of a failure.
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
  // The handler as a job.
  void AckAsJob(NetMessageHandler handler);

  // The guard lets go when the request ends: by success, by a refusal, without an answer or with the connection.
  Pointer Releasing(NetworkHelper::Guard guard);
  Pointer Unlock(std::shared_ptr<LockableBase> lockable) {
    return Releasing(NetworkHelper::Guard(std::move(lockable)));
  }

  // With a target, only while that exists.
  Pointer OnSuccess(Core::Action<> action);
  Pointer OnSuccess(Target target, Core::Action<> action);
  // With the answer, for what it holds for the asker alone:
  //
  //   SendFriendSearch(number)
  //       ->OnSuccess<Kivra::FriendSearchAck>(object, [this](auto& ack) { ShowFound(ack.FindFriend()); });
  template <class T, class Handler>
  Pointer OnSuccess(Target target, Handler handler) {
    return OnSuccess(target, [self = shared_from_this(), handler = std::move(handler)] {
      if (auto ack = std::dynamic_pointer_cast<T>(self->Payload)) handler(*ack);
    });
  }
  Pointer OnCatch(std::string result, Core::Action<> action);
  Pointer OnCatch(std::string result, Target target, Core::Action<> action);
  Pointer OnFailure(Core::Action<std::string> action);
  Pointer OnFailure(Target target, Core::Action<std::string> action);
  Pointer Then(Core::Action<std::string> action);
  Pointer Then(Target target, Core::Action<std::string> action);
  Pointer NoAutoWarning();

  // OnCatch for what is often too little or too much: an action, or a target and an action.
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

  // Lasts until the request is over and done with: the jobs have run that its answer brought. Not for a job to wait
  // for.
  engine::Routine ToCoroutine();

  // The answer is here.
  void Run(std::shared_ptr<Record> ack);
  // On the main thread.
  void Dispose() override;
  bool IsDisposed() const { return isDisposed_; }

  std::shared_ptr<Record> Payload;  // the answer
  std::any UserData;                // the caller's own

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

  // Itself, without the handlers when it has ended.
  Pointer Chain();
  void CarryOut();
  // Whether somebody has taken care of the failure.
  bool PushFailure(const std::string& result);

  bool ackAsJob_ = false;
  bool isRunning_ = false;
  bool isDisposed_ = false;
  bool alertFailure_ = false;
  std::vector<NetworkHelper::Guard> guards_;
  Handlers handlers_;
};
