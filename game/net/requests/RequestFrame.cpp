#include "game/net/requests/RequestFrame.h"

#include "engine/thrift/RecordType.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/MessageJobs.h"
#include "game/net/NetworkManager.h"

#include <stdexcept>

namespace NetworkHelper {

int ReqGiftTimes = 0;
bool ReqMonthTag = false;
std::map<int, int> _dailySlotDic, _monthSlotDic;
bool _isInSendingInterval = false;

Context DroppedRequest() {
  auto context = std::make_shared<NetMessageContext>();
  context->Dispose();
  return context;
}

static Context OrDropped(Context context) { return context ? context : DroppedRequest(); }

Context SendToTS(std::shared_ptr<Kivra::ReqBase> request) {
  return OrDropped(NetworkManager::Instance().SendToTS(std::move(request)));
}

Context SendToDS(std::shared_ptr<Kivra::ReqBase> request) {
  return OrDropped(NetworkManager::Instance().SendToDS(std::move(request)));
}

void ThrowWrongAnswer(const NetMessageContext& context) {
  throw std::runtime_error("An answer to another request: " + std::string(context.Payload->GetRecordType().name));
}

void Acquire(AssetArgs assets, engine::Vector2 position, bool isRare) {
  JobHelper::PushIf(!assets.IsEmpty(), Jobs::AcquireAssets(position, assets, isRare));
}

void AcquireInField(AssetArgs assets, engine::Vector3 position, float height, bool isRare) {
  JobHelper::PushIf(!assets.IsEmpty(), Jobs::AcquireAssetsInField(position, height, assets, isRare));
}

void ApplyAssets(AssetArgs assets) { JobHelper::PushIf(!assets.IsEmpty(), Jobs::ApplyAssets(assets)); }

void ApplyNonAssets(NonAssetArgs nonAssets) { JobHelper::Push(Jobs::ApplyNonAssets(std::move(nonAssets))); }

void Warn(std::string result, std::shared_ptr<engine::thrift::Record> ack) {
  JobHelper::Push(Jobs::WarningMessage(std::move(result), std::move(ack)));
}

}  // namespace NetworkHelper
