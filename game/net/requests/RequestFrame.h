#pragma once

#include "engine/math/Vector.h"
#include "game/core/jobs/JobHelper.h"
#include "game/net/NetMessageContext.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <utility>

class AssetArgs;
class NonAssetArgs;

// What the player does, as requests to the servers: one operation for each kind, in the file of its feature. Each makes
// its record, sends it, and says what to do with the answer:
//
//   Context SendTownSelectReq(std::vector<std::int32_t> selectList) {
//     auto request = std::make_shared<Kivra::TownSelectReq>();
//     request->SetSelectTownRefList(std::move(selectList));
//     return WithResult<Kivra::TownSelectAck>(SendToTS(request), [](auto& ack) {
//       JobHelper::PushIf(ack->isset.TownChangeList, Jobs::ApplyTownChange(ack->TownChangeList()));
//     });
//   }
//
// An answer's handler runs at once, on the main thread. It changes nothing itself: it queues the jobs that do.
//
// This file is what these operations share.
namespace NetworkHelper {

using Context = NetMessageContext::Pointer;

// Never nothing: before the first connection it is a context whose request has been dropped.
Context SendToTS(std::shared_ptr<Kivra::ReqBase> request);
Context SendToDS(std::shared_ptr<Kivra::ReqBase> request);
// The context of a request that was not sent.
Context DroppedRequest();

// What callers and warnings know a result by: its name, or its digits when it has none.
template <class Enum>
std::string ResultName(Enum result) {
  std::string_view name = NameOf(result);
  return name.empty() ? std::to_string(static_cast<std::int32_t>(result)) : std::string(name);
}

// An answer of another kind than the request's own is refused: it throws, and the context logs it.
[[noreturn]] void ThrowWrongAnswer(const NetMessageContext& context);

// The answer's handler, when callers may want to know the result: theirs run by its name, and a failure that nobody
// catches is shown to the player.
template <class Ack, class Handler>
Context WithResult(const Context& context, Handler handler) {
  return context->Ack<Ack>([](const Ack* ack) { return ack ? ResultName(ack->Result()) : std::string(); },
                           [handler = std::move(handler)](const std::shared_ptr<Ack>& ack, const Context& answered) {
                             if (!ack) ThrowWrongAnswer(*answered);
                             handler(ack);
                           });
}

// The answer's handler alone. Callers' handlers for any outcome run, with an empty name.
template <class Ack, class Handler>
void WithAnswer(const Context& context, Handler handler) {
  context->Ack<Ack>([handler = std::move(handler)](const std::shared_ptr<Ack>& ack, const Context& answered) {
    if (!ack) ThrowWrongAnswer(*answered);
    handler(ack);
  });
}

// What the player gained or lost: it is applied, and flies in from a place on the screen or in the world, or it is only
// applied. Nothing happens for an empty set.
void Acquire(AssetArgs assets, engine::Vector2 position = {}, bool isRare = false);
void AcquireInField(AssetArgs assets, engine::Vector3 position, float height, bool isRare = false);
void ApplyAssets(AssetArgs assets);
// Mail, quests and orders.
void ApplyNonAssets(NonAssetArgs nonAssets);

// Tells the player of a failure.
void Warn(std::string result, std::shared_ptr<engine::thrift::Record> ack);

// Gift bags: how many queries of them have been answered since the event screen counted anew, whether the month's
// purchases have been asked for, and which daily and monthly ones the player has got.
extern int ReqGiftTimes;
extern bool ReqMonthTag;
extern std::map<int, int> _dailySlotDic, _monthSlotDic;
// For a second after a draw with battle tickets no other one is sent.
extern bool _isInSendingInterval;

}  // namespace NetworkHelper
