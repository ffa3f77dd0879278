#include "game/net/requests/SpecialtyMakerRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Specialty.h"

namespace NetworkHelper {

void SendSpecialtyMakerCollect(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID, engine::Vector3 position,
                               GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::SpecialtyMakerCollectReq>();
  request->SetSpecialtyMakerNo(static_cast<std::int32_t>(specialtyNo));
  auto onSuccess = [specialtyMakerRefID, position](auto& ack) {
    auto assets = AcquireInField(AssetsOf(ack), position, 0);
    Apply(ack.SpecialtyMakerChangeList());
    Log(&EventLogManager::OnSpecialtyMakerCollect, specialtyMakerRefID, assets);
  };
  auto tellBarnIsFull = [] {
    JobHelper::Push([] { UIManager::Instance().StorageFull(Kivra::Blueprint::StuffType::Barn); });
  };
  Tell<Kivra::SpecialtyMakerCollectAck>(
      request, onSuccess, Outcome().Catch(Kivra::SpecialtyResult::OverflowStorage, tellBarnIsFull).Then(nextFun));
}

}  // namespace NetworkHelper
