#pragma once

#include "engine/math/Vector.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/log/EventLog.h"
#include "game/data/player/EventLogArgs.h"
#include "game/net/requests/ApplyChanges.h"
#include "game/net/requests/Context.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/NameText.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>

enum class AlertMessageType : std::int32_t;
namespace engine::thrift {
struct RecordType;
}

// Requests for what the player does: one function for each kind, in the file of its feature. Each function makes its
// record, sends it, and says what to do after success:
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
// The lambda is the success handler. It runs on the main thread as soon as the answer arrives, and queues the jobs that
// change the data, in this order.
//
// This file has what all requests share. Include it in .cpp files only; see docs/requests-and-jobs.md.
namespace NetworkHelper {

using Record = engine::thrift::Record;

// ---- Sending

template <class Request>
std::shared_ptr<Request> New() {
  return std::make_shared<Request>();
}

// These return the owner of the shown town, or 0 if there is none, and the shown land. SetPlace() sets a cell on that
// land.
std::int64_t ResidentID();
std::int32_t ShownTownRef();
template <class Request>
void SetPlace(Request& request, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction direction) {
  request.SetTownRef(ShownTownRef());
  request.SetPos(std::move(pos));
  request.SetDirection(direction);
}

// These send a request and never return nullptr. If the request is not sent, they return a context like
// DroppedRequest(). SendToTS() does not send a request that equals the latest unanswered one, because a second touch
// must not do the same thing again. SendFreely() does.
Context SendToTS(std::shared_ptr<Kivra::ReqBase> request);
Context SendFreely(std::shared_ptr<Kivra::ReqBase> request);
Context SendToDS(std::shared_ptr<Kivra::ReqBase> request);
// Returns the context of a request that was not sent.
Context DroppedRequest();

// What Ask(), AskFreely() and WithAnswer() add to the sent request, without their types.
using AnswerHandler = std::function<void(const std::shared_ptr<Record>&)>;
Context AskFor(const engine::thrift::RecordType& answer, Context request, bool onlySuccess, AnswerHandler handler);
template <class Ack, class Work>
AnswerHandler Typed(Work work) {
  return [work = std::move(work)](const std::shared_ptr<Record>& record) {
    if constexpr (std::is_invocable_v<const Work&, Ack&, std::shared_ptr<Ack>>) {
      work(static_cast<Ack&>(*record), std::static_pointer_cast<Ack>(record));
    } else {
      work(static_cast<Ack&>(*record));
    }
  };
}

// Sends a request. If it succeeds, calls `onSuccess` with the answer, or with the answer and a shared_ptr to it for
// jobs that need it later. What follows a failure is added to the context, here and by the callers. At the end, the
// player is told of a failure that nobody has caught.
template <class Ack, class Work>
Context Ask(std::shared_ptr<Kivra::ReqBase> request, Work onSuccess) {
  return AskFor(Ack::kRecordType, SendToTS(std::move(request)), true, Typed<Ack>(std::move(onSuccess)));
}

// Like Ask(), with SendFreely(). Use this for what only the asking screen learns, because the player may close that
// screen and open it again before the answer comes, and for what a player may say twice.
template <class Ack, class Work>
Context AskFreely(std::shared_ptr<Kivra::ReqBase> request, Work onSuccess) {
  return AskFor(Ack::kRecordType, SendFreely(std::move(request)), true, Typed<Ack>(std::move(onSuccess)));
}

// Like Ask(), for the few answers that are read whatever their result is.
template <class Ack, class Work>
Context WithAnswer(std::shared_ptr<Kivra::ReqBase> request, Work onAnswer) {
  return AskFor(Ack::kRecordType, SendToTS(std::move(request)), false, Typed<Ack>(std::move(onAnswer)));
}

// Called if an answer has another type than the request expects. Throws, and the context logs that.
[[noreturn]] void ThrowWrongAnswer(const NetMessageContext& context);

// ---- What an answer brings

// Returns the answer's lists of level, money, fame, skills and everything that is kept in a storage. Equipment, its
// chips, the guild's lists and statues are left out: add them with Set() where they are needed.
AssetArgs AssetsOf(const Record& ack);
// Returns the answer's lists of mail, quests, orders and missions.
NonAssetArgs NonAssetsOf(const Record& ack);

// ---- Jobs

// These functions queue jobs. Those that take a set return it for the log.

// These apply what the player has gained or lost. Acquire() also lets it fly in from a place on the screen, and
// AcquireInField() from a place in the town. An empty set of assets queues no job.
AssetArgs Acquire(AssetArgs assets, engine::Vector2 position = {}, bool isRare = false);
AssetArgs AcquireInField(AssetArgs assets, engine::Vector3 position, float height, bool isRare = false);
AssetArgs ApplyAssets(AssetArgs assets);
NonAssetArgs ApplyNonAssets(NonAssetArgs nonAssets);

// Writes an entry of the event log. Pass two sets together as {assets, nonAssets}.
template <class... Parameters>
void Log(void (EventLogManager::*operation)(Parameters...), std::decay_t<Parameters>... arguments) {
  JobHelper::Push([=] { (EventLogManager::Instance().*operation)(arguments...); });
}
// Logs changes of money for an action that has no operation of its own in EventLogManager.
void LogMoney(EventSources source, Changes<Kivra::AvatarMoneyChangeBase> changes, EventLog tags = {});

// Tells the player of a failure.
void Warn(std::string result, std::shared_ptr<Record> ack);
// Shows the text with the key `stringID` briefly over the screen.
void Alert(std::string stringID);
void Alert(std::string stringID, AlertMessageType type);

// Calls the caller's callback in a job, if there is a callback.
template <class... Parameters>
void Follow(std::function<void(Parameters...)> callback, std::decay_t<Parameters>... arguments) {
  if (callback) JobHelper::Push([=] { callback(arguments...); });
}
template <class... Parameters>
void Follow(std::shared_ptr<GOAction<Parameters...>> callback, std::decay_t<Parameters>... arguments) {
  if (callback) JobHelper::Push([=] { callback->Do(arguments...); });
}

// Tests set this to receive the requests instead of the servers.
extern std::function<Context(std::shared_ptr<Kivra::ReqBase>)> SendInstead;

}  // namespace NetworkHelper
