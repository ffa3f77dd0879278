#pragma once

#include "engine/math/Vector.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/log/EventLog.h"
#include "game/data/player/EventLogArgs.h"
#include "game/net/requests/ApplyChanges.h"
#include "game/net/requests/Context.h"
#include "game/net/requests/Outcome.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/NameText.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>

enum class AlertMessageType : std::int32_t;
namespace engine::thrift {
struct RecordType;
}

// What the player does, as requests to the servers: one operation for each kind, in the file of its feature. Each makes
// its record, sends it, and says what to do when it has succeeded:
//
//   Context SendBoatSwitch(std::int32_t boatRefID) {
//     auto request = New<Kivra::BoatSwitchReq>();
//     request->SetBoatRef(boatRefID);
//     return Ask<Kivra::BoatSwitchAck>(request, [=](auto& ack) {
//       auto assets = Acquire(AssetsOf(ack));
//       Apply(ack.MoneyAchieveEventChangeList(), ack.BoatChangeList());
//       Log(&EventLogManager::OnBoatSwitch, boatRefID, assets);
//     });
//   }
//
// That runs at once, on the main thread. It changes nothing itself: it queues the jobs that do, in their order.
//
// This file is what these operations share, and only their .cpp files need it; see docs/requests-and-jobs.md.
namespace NetworkHelper {

using Record = engine::thrift::Record;

// ---- Sending

template <class Request>
std::shared_ptr<Request> New() {
  return std::make_shared<Request>();
}

// Of the town that is shown: who owns it, or 0, which page it is, and a cell there.
std::int64_t ResidentID();
std::int32_t ShownTownRef();
template <class Request>
void SetPlace(Request& request, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction direction) {
  request.SetTownRef(ShownTownRef());
  request.SetPos(std::move(pos));
  request.SetDirection(direction);
}

// Never nothing: before the first connection it is a context whose request has been dropped.
Context SendToTS(std::shared_ptr<Kivra::ReqBase> request);
Context SendToDS(std::shared_ptr<Kivra::ReqBase> request);
// The context of a request that was not sent.
Context DroppedRequest();

// What Ask and Tell hang on a context, whatever the kind of the answer.
class AnswerCode {
 public:
  using Handler = std::function<void(const std::shared_ptr<Record>&)>;

  // The work takes the answer, or the answer and a pointer to it for the jobs to keep.
  template <class Ack, class Work>
  static Handler Typed(Work work) {
    return [work = std::move(work)](const std::shared_ptr<Record>& record) {
      if constexpr (std::is_invocable_v<const Work&, Ack&, std::shared_ptr<Ack>>) {
        work(static_cast<Ack&>(*record), std::static_pointer_cast<Ack>(record));
      } else {
        work(static_cast<Ack&>(*record));
      }
    };
  }
  static Context Attach(Context context, const engine::thrift::RecordType& answer, bool tellsResult, Handler onSuccess,
                        Outcome outcome);

 private:
  // Whether the outcome has caught the failure.
  static bool Fail(const Outcome& outcome, const std::shared_ptr<Record>& ack, bool warns);
};

// For callers who may want to know the result: their handlers run by its name, and a failure that none of them catches
// is shown to the player after them.
template <class Ack, class Work>
Context Ask(std::shared_ptr<Kivra::ReqBase> request, Work onSuccess, Outcome outcome = {}) {
  return AnswerCode::Attach(SendToTS(std::move(request)), Ack::kRecordType, true,
                            AnswerCode::Typed<Ack>(std::move(onSuccess)), std::move(outcome));
}

// The request sees to its failures itself: one that the outcome does not catch is shown to the player.
template <class Ack, class Work>
Context Tell(std::shared_ptr<Kivra::ReqBase> request, Work onSuccess, Outcome outcome = {}) {
  return AnswerCode::Attach(SendToTS(std::move(request)), Ack::kRecordType, false,
                            AnswerCode::Typed<Ack>(std::move(onSuccess)), std::move(outcome));
}

// ---- For the few answers that are read whatever their result is

// An answer of another kind than the request's own is refused: it throws, and the context logs it.
[[noreturn]] void ThrowWrongAnswer(const NetMessageContext& context);

// Like Ask, but the handler gets every answer.
template <class Ack, class Handler>
Context WithResult(const Context& context, Handler handler) {
  return context->Ack<Ack>([](const Ack* ack) { return ack ? NameText(ack->Result()) : std::string(); },
                           [handler = std::move(handler)](const std::shared_ptr<Ack>& ack, const Context& answered) {
                             if (!ack) ThrowWrongAnswer(*answered);
                             handler(ack);
                           });
}

// Like Tell, but the handler gets every answer, and nobody warns.
template <class Ack, class Handler>
Context WithAnswer(const Context& context, Handler handler) {
  context->Ack<Ack>([handler = std::move(handler)](const std::shared_ptr<Ack>& ack, const Context& answered) {
    if (!ack) ThrowWrongAnswer(*answered);
    handler(ack);
  });
  return context;
}

// ---- What an answer brings

// Its lists of level, money, fame, skills and everything that is kept in a storage. Not equipment, its chips, the
// guild's lists and statues: those are set by whoever wants them in.
AssetArgs AssetsOf(const Record& ack);
// Its lists of mail, quests, orders and missions.
NonAssetArgs NonAssetsOf(const Record& ack);

// ---- Jobs. Each of these queues one; those that are given a set give it back, for the log.

// What the player gained or lost: it is applied, and flies in from a place on the screen or in the world, or it is only
// applied. Nothing happens for an empty set.
AssetArgs Acquire(AssetArgs assets, engine::Vector2 position = {}, bool isRare = false);
AssetArgs AcquireInField(AssetArgs assets, engine::Vector3 position, float height, bool isRare = false);
AssetArgs ApplyAssets(AssetArgs assets);
NonAssetArgs ApplyNonAssets(NonAssetArgs nonAssets);

// An entry of the event log. Both sets together are written {assets, nonAssets}.
template <class... Parameters>
void Log(void (EventLogManager::*operation)(Parameters...), std::decay_t<Parameters>... arguments) {
  JobHelper::Push([=] { (EventLogManager::Instance().*operation)(arguments...); });
}
// For an action that has no operation of its own there.
void LogMoney(EventSources source, Changes<Kivra::AvatarMoneyChangeBase> changes, EventLog tags = {});

// Tells the player of a failure.
void Warn(std::string result, std::shared_ptr<Record> ack);
// The text of that key rises over the screen.
void Alert(std::string stringID);
void Alert(std::string stringID, AlertMessageType type);

// The caller's callback, if there is one.
template <class... Parameters>
void Follow(std::function<void(Parameters...)> callback, std::decay_t<Parameters>... arguments) {
  if (callback) JobHelper::Push([=] { callback(arguments...); });
}
template <class... Parameters>
void Follow(std::shared_ptr<GOAction<Parameters...>> callback, std::decay_t<Parameters>... arguments) {
  if (callback) JobHelper::Push([=] { callback->Do(arguments...); });
}

// ---- What requests remember

// Gift bags: how many queries of them have been answered since the event screen counted anew, whether the month's
// purchases have been asked for, and which daily and monthly ones the player has got.
extern int ReqGiftTimes;
extern bool ReqMonthTag;
extern std::map<int, int> _dailySlotDic, _monthSlotDic;

// Tests put themselves here, in place of the servers.
extern std::function<Context(std::shared_ptr<Kivra::ReqBase>)> SendInstead;

}  // namespace NetworkHelper
