/*
 * Carries a request from the feature functions to a server and its answer back to them. The send
 * functions pass what the network returns through Prepared(), which counts open requests and turns
 * a missing context into a disposed one, so callers can chain calls without a null check. AskFor()
 * then checks the type and result of the answer before the feature's handler runs. The handler
 * uses the functions at the end to queue jobs. Shared between requests are the count, the latest
 * request and the payment lock.
 */
#include "game/net/requests/RequestFrame.h"

#include "engine/platform/log/Log.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LockableBase.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/MessageJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/Awaited.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Login.h"
#include "schema/wire/Town.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace NetworkHelper {

// While this is set, the checks for a town and for a repeated request are skipped too.
std::function<Context(std::shared_ptr<Kivra::ReqBase>)> SendInstead;

std::int64_t ResidentID() {
  const auto& resident = DataManager::Instance().Resident;
  return resident ? resident->ID : 0;
}

// Needs a loaded town, whereas ResidentID() copes with a missing resident.
std::int32_t ShownTownRef() { return DataManager::Instance().Town->TownRefID; }

Context DroppedRequest() {
  auto context = std::make_shared<NetMessageContext>();
  context->Dispose();
  return context;
}

using engine::thrift::RecordType;

namespace {

struct AnswerResult {
  std::int32_t value = 0;
  std::string name = "Success";
};

// Returns the result of an answer. An answer without a result counts as success.
AnswerResult ResultOf(const Record& ack) {
  AnswerResult result;
  for (const auto& field : ack.GetRecordType().fields) {
    if (field.type.kind != engine::thrift::Kind::Enum || std::string_view(field.name) != "Result") continue;
    // Reads the field by its offset, as the type of the answer is not known here. This relies on
    // result enums being stored in 32 bits.
    std::memcpy(&result.value, reinterpret_cast<const char*>(&ack) + field.offset, sizeof result.value);
    result.name = field.type.Names().NameOf(result.value);
    // A value without a name is shown as its number: 7 becomes "7".
    if (result.name.empty()) result.name = std::to_string(result.value);
  }
  return result;
}

std::string NameOfResult(const Record* ack) { return ResultOf(*ack).name; }

}  // namespace

// With two open requests this is 2, and IsAnswerAwaited() stays true until both contexts have
// released their guards.
static int awaited = 0;
bool IsAnswerAwaited() { return awaited > 0; }

// Lets callers add handlers for every result. The player is not told of failures, unless AskFor() changes that.
static Context Prepared(Context context) {
  // Returns before the count goes up, so a request that was not sent is not awaited.
  if (!context) return DroppedRequest();
  awaited++;
  context->Releasing(Guard([] { awaited--; }));
  return context->WithResult(NameOfResult)->NoAutoWarning();
}

namespace {

// Until a town server has let the player in, it accepts only these requests. Others, such as those from timers of the
// last town, are not sent.
constexpr const RecordType* kSignIn[] = {
    &Kivra::TSAccountAuthReq::kRecordType,        &Kivra::TSAccountByeReq::kRecordType,
    &Kivra::AvatarRegisterReq::kRecordType,       &Kivra::AvatarUnregisterReq::kRecordType,
    &Kivra::AvatarTownLoginVisitReq::kRecordType,
};

}  // namespace

Context SendFreely(std::shared_ptr<Kivra::ReqBase> request) {
  if (SendInstead) return Prepared(SendInstead(std::move(request)));
  const RecordType& type = request->GetRecordType();
  // Compares addresses, not names. The table therefore has to hold the same kRecordType objects
  // that GetRecordType() returns.
  if (!NetworkManager::Instance().IsInTown() && std::ranges::count(kSignIn, &type) == 0) {
    engine::Log("{} is not sent: no town is there.", type.name);
    return DroppedRequest();
  }
  return Prepared(NetworkManager::Instance().SendToTS(std::move(request)));
}

Context SendToTS(std::shared_ptr<Kivra::ReqBase> request) {
  // The latest request, kept by its context until the answer has been applied. Until then the screen has not changed,
  // and a second tap would send the same request again.
  static std::weak_ptr<const std::string> latest;
  if (SendInstead) return SendFreely(std::move(request));
  engine::thrift::Writer writer;
  request->Write(writer);
  std::string_view name = request->GetRecordType().name;
  // The name is part of the key because two kinds of request may have equal bytes. Accepting quest
  // 5 and then quest 6 gives different keys, so both are sent.
  auto sent = std::make_shared<const std::string>(fmt::format("{} {}", name, writer.Bytes()));
  if (auto last = latest.lock(); last && *last == *sent) {
    engine::Log("{} is not sent: the last one waits for its answer.", name);
    return DroppedRequest();
  }
  Context context = SendFreely(std::move(request));
  // A dropped request is not remembered, so it cannot block a later try.
  if (!context->IsDisposed()) latest = sent;
  // The guard does nothing on release; it only owns `sent`. When the context lets go of it,
  // `latest` expires and the same request may be sent again.
  return context->Releasing(Guard([sent] {}));
}

Context SendToDS(std::shared_ptr<Kivra::ReqBase> request) {
  if (SendInstead) return Prepared(SendInstead(std::move(request)));
  return Prepared(NetworkManager::Instance().SendToDS(std::move(request)));
}

Context Pay(const std::function<Context()>& send) {
  static auto paying = std::make_shared<LockableBase>();
  // One lock serves all payments, so a second one is dropped even if it buys something else.
  if (!paying->TryLock()) return DroppedRequest();
  // Made before send(), so the lock is also given back if send() throws.
  Guard guard(paying);
  return send()->Releasing(guard);
}

void ThrowWrongAnswer(const NetMessageContext& context) {
  throw std::runtime_error("An answer to another request: " + std::string(context.Payload->GetRecordType().name));
}

Context AskFor(const RecordType& answer, Context request, bool onlySuccess, AnswerHandler handler) {
  request->Ack([&answer, onlySuccess, handler = std::move(handler)](const auto& ack, const Context& answered) {
    // Typed() casts the record without a check of its own, so this comparison must come before the
    // handler.
    if (&ack->GetRecordType() != &answer) ThrowWrongAnswer(*answered);
    // WithAnswer() passes false for `onlySuccess` and so receives failures as well.
    if (!onlySuccess || ResultOf(*ack).value == 0) handler(ack);
  });
  // From here on, a failure that no caller catches is shown to the player, which Prepared() had
  // switched off.
  return request->WithResult(NameOfResult);
}

// The job gets a copy of the set, so the returned one can still be passed to Log().
AssetArgs Acquire(AssetArgs assets, engine::Vector2 position, bool isRare) {
  if (!assets.IsEmpty()) JobHelper::Push(Jobs::AcquireAssets(position, assets, isRare));
  return assets;
}

AssetArgs AcquireInField(AssetArgs assets, engine::Vector3 position, float height, bool isRare) {
  if (!assets.IsEmpty()) JobHelper::Push(Jobs::AcquireAssetsInField(position, height, assets, isRare));
  return assets;
}

AssetArgs ApplyAssets(AssetArgs assets) {
  if (!assets.IsEmpty()) JobHelper::Push(Jobs::ApplyAssets(assets));
  return assets;
}

// Queues its job even for an empty set, unlike the functions for assets.
NonAssetArgs ApplyNonAssets(NonAssetArgs nonAssets) {
  JobHelper::Push(Jobs::ApplyNonAssets(nonAssets));
  return nonAssets;
}

void LogMoney(EventSources source, Changes<Kivra::AvatarMoneyChangeBase> changes, EventLog tags) {
  JobHelper::Push([=] { EventLogManager::Instance().OnMoneyChanged(source, tags, changes); });
}

void Warn(std::string result, std::shared_ptr<Record> ack) {
  JobHelper::Push(Jobs::WarningMessage(std::move(result), std::move(ack)));
}

void Alert(std::string stringID) { Alert(std::move(stringID), AlertMessageType::Info); }

// Goes through the queue like the data changes, so the text appears after the jobs that were
// queued before it.
void Alert(std::string stringID, AlertMessageType type) {
  JobHelper::Push([stringID = std::move(stringID), type] { WidgetManager::Instance().Alert(type, stringID); });
}

}  // namespace NetworkHelper
