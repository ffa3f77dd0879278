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
#include "schema/wire/Association.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Chat.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Login.h"
#include "schema/wire/Master.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/Ranking.h"
#include "schema/wire/Town.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace NetworkHelper {

std::function<Context(std::shared_ptr<Kivra::ReqBase>)> SendInstead;

std::int64_t ResidentID() {
  const auto& resident = DataManager::Instance().Resident;
  return resident ? resident->ID : 0;
}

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
    std::memcpy(&result.value, reinterpret_cast<const char*>(&ack) + field.offset, sizeof result.value);
    result.name = field.type.Names().NameOf(result.value);
    if (result.name.empty()) result.name = std::to_string(result.value);
  }
  return result;
}

std::string NameOfResult(const Record* ack) { return ResultOf(*ack).name; }

}  // namespace

static int awaited = 0;
bool IsAnswerAwaited() { return awaited > 0; }

// Lets callers add handlers for every result. The player is not told of failures, unless AskFor() changes that.
static Context Prepared(Context context) {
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

// These requests may be sent again while the last one still waits for its answer. A player may say the same thing twice
// in a chat, and the device may have slept since it asked for the time. The others fetch what a screen shows. Only the
// screen that has asked gets the answer, so a screen that was closed and opened again has to ask again.
constexpr const RecordType* kMayBeRepeated[] = {
    &Kivra::AssociationChatReq::kRecordType,          &Kivra::ChatChannelSendReq::kRecordType,
    &Kivra::ChatChannelSwitchReq::kRecordType,        &Kivra::ChatGroupSendReq::kRecordType,
    &Kivra::ChatGroupUpdateReq::kRecordType,          &Kivra::ChatMegaphoneSendReq::kRecordType,
    &Kivra::ChatSpecialMegaphoneSendReq::kRecordType, &Kivra::OneToOneChatCloseReq::kRecordType,
    &Kivra::OneToOneChatProposeReplyReq::kRecordType, &Kivra::OneToOneChatProposeReq::kRecordType,
    &Kivra::OneToOneChatSendReq::kRecordType,         &Kivra::AvatarQueryTimeReq::kRecordType,
    &Kivra::AssociationQueryReq::kRecordType,         &Kivra::FriendRecommendationListReq::kRecordType,
    &Kivra::FameHallCommentReq::kRecordType,          &Kivra::FameHallRecordReq::kRecordType,
    &Kivra::FameRankingRecordReq::kRecordType,        &Kivra::RankingRecordReq::kRecordType,
    &Kivra::BlockAvatarListReq::kRecordType,          &Kivra::MasteHireInfoReq::kRecordType,
    &Kivra::RankingResultRecordReq::kRecordType,      &Kivra::PondFishingContestPaperReq::kRecordType,
    &Kivra::FriendSearchReq::kRecordType,             &Kivra::FriendSearchNicknameReq::kRecordType,
};

// Remembers the latest request until its answer has been applied. Until then the screen has not changed, and a second
// tap would send the same request again.
class LastRequest {
 public:
  bool IsRepeatedBy(const Record& request) const { return lock_->IsLocked() && BytesOf(request) == bytes_; }
  void Set(const Record& request, const Context& context) {
    if (std::ranges::count(kMayBeRepeated, &request.GetRecordType()) > 0) return;
    bytes_ = BytesOf(request);
    lock_ = std::make_shared<LockableBase>();
    lock_->TryLock();
    context->Unlock(lock_);
  }

 private:
  static std::string BytesOf(const Record& request) {
    engine::thrift::Writer writer;
    request.Write(writer);
    return fmt::format("{} {}", request.GetRecordType().name, writer.Bytes());
  }

  std::string bytes_;
  std::shared_ptr<LockableBase> lock_ = std::make_shared<LockableBase>();
};

}  // namespace

Context SendToTS(std::shared_ptr<Kivra::ReqBase> request) {
  static LastRequest last;
  if (SendInstead) return Prepared(SendInstead(std::move(request)));
  const RecordType& type = request->GetRecordType();
  bool isTooEarly = !NetworkManager::Instance().IsInTown() && std::ranges::count(kSignIn, &type) == 0;
  if (isTooEarly || last.IsRepeatedBy(*request)) {
    engine::Log("{} is not sent: {}.", type.name,
                isTooEarly ? "no town is there" : "the last one waits for its answer");
    return DroppedRequest();
  }
  Context context = Prepared(NetworkManager::Instance().SendToTS(request));
  last.Set(*request, context);
  return context;
}

Context SendToDS(std::shared_ptr<Kivra::ReqBase> request) {
  if (SendInstead) return Prepared(SendInstead(std::move(request)));
  return Prepared(NetworkManager::Instance().SendToDS(std::move(request)));
}

Context Pay(const std::function<Context()>& send) {
  static auto paying = std::make_shared<LockableBase>();
  if (!paying->TryLock()) return DroppedRequest();
  Guard guard(paying);
  return send()->Releasing(guard);
}

void ThrowWrongAnswer(const NetMessageContext& context) {
  throw std::runtime_error("An answer to another request: " + std::string(context.Payload->GetRecordType().name));
}

Context AskFor(const RecordType& answer, std::shared_ptr<Kivra::ReqBase> request, bool onlySuccess,
               AnswerHandler handler) {
  Context context = SendToTS(std::move(request));
  context->Ack([&answer, onlySuccess, handler = std::move(handler)](const auto& ack, const Context& answered) {
    if (&ack->GetRecordType() != &answer) ThrowWrongAnswer(*answered);
    if (!onlySuccess || ResultOf(*ack).value == 0) handler(ack);
  });
  return context->WithResult(NameOfResult);
}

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

void Alert(std::string stringID, AlertMessageType type) {
  JobHelper::Push([stringID = std::move(stringID), type] { WidgetManager::Instance().Alert(type, stringID); });
}

}  // namespace NetworkHelper
