/*
 * Sends what the player gathers in the field: shellfish, animal finds and fish, and the filleting
 * of caught fish. Most handlers apply the answer's assets, then its other change lists, and log
 * the outcome. Shellfish differ: their handler sees refused answers too and passes the whole
 * answer on to the caller. An animal is locked for the length of its request, so that it is not
 * collected twice at once.
 */
#include "game/net/requests/GatheringRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/animals/AnimalController.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Animal.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Shellfish.h"

namespace NetworkHelper {

static void TellBarnIsFullOfFinds() {
  JobHelper::PushUI(false, [] { UIManager::Instance().StorageFull(Kivra::Blueprint::StuffType::Barn); });
}

Context SendShellfishCollect(std::vector<std::int32_t> shellfishNoList,
                             Core::Action<std::shared_ptr<Kivra::ShellfishCollectAck>, bool> ackHandler) {
  auto request = New<Kivra::ShellfishCollectReq>();
  request->SetShellfishNoList(std::move(shellfishNoList));
  // Taken now and called when the answer comes, so `ackHandler` learns whether the player is still
  // where the request was made.
  auto isStillHere = UIManager::Instance().StillHere();
  auto onAnswer = [=](auto& ack, auto kept) {
    if (ack.Result() == Kivra::ShellfishResult::Success) {
      Apply(ack.AchievementChangeList());
      // The barn and silo lists are only turned into log arguments here. The caller gets them with
      // the whole answer.
      auto goods = AssetArgs().Set(ack.BarnChangeList()).Set(ack.SiloChangeList());
      // ApplyNonAssets does its work inside this argument list, so removing the log line would
      // also drop those changes.
      Log(&EventLogManager::OnShellfishCollect, {goods, ApplyNonAssets(NonAssetsOf(ack))});
    }
    // Outside the success check, so the caller hears of a full barn or too low a level as well and
    // must look at the result itself.
    Follow(ackHandler, kept, isStillHere());
  };
  return WithAnswer<Kivra::ShellfishCollectAck>(request, onAnswer)
      ->OnCatch(Kivra::ShellfishResult::OverflowStorage, TellBarnIsFullOfFinds)
      ->OnCatch(Kivra::ShellfishResult::BadAvatarLevel, [] { Alert("DragonBoat_Level_Limit"); });
}

Context SendAnimalKick(const std::shared_ptr<AnimalController>& ctrl, engine::Vector3 position) {
  // A failed lock means the animal is already in use, so nothing is sent. Once locked, each path
  // has to reach the Unlock at the end, or the animal could not be collected again.
  if (!ctrl->TryLock()) return DroppedRequest();
  auto request = New<Kivra::AnimalCollectReq>();
  request->SetAnimalNo(static_cast<std::int32_t>(ctrl->ID().No()));
  auto onSuccess = [=](auto& ack) {
    auto assets = AcquireInField(AssetsOf(ack), position, 1, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.AchievementChangeList(), ack.AnimalChangeList(), ack.GoalItemEventChangeList(),
          ack.GoalAchieveEventChangeList());
    Log(&EventLogManager::OnAnimalCollect, {assets, nonAssets});
  };
  return Ask<Kivra::AnimalCollectAck>(request, onSuccess)->Unlock(ctrl);
}

Context SendFishing(std::int32_t fishingFloatRefID, Kivra::Blueprint::FishHabitat habitat, Core::Action<> ackHandler,
                    Core::Action<> errorHandler) {
  MyAvatarData& me = Me();
  // Cleared before sending, so that a mark left by an earlier catch is not taken for one of this
  // catch, even if the request fails.
  me.FishGuidebookNewFish = false;
  me.FishGuidebookNewRecord = false;
  auto request = New<Kivra::FishingReq>();
  request->SetFishingFloatRef(fishingFloatRefID);
  request->SetHabitat(habitat);
  auto onSuccess = [=, residentID = ResidentID()](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.FishKeepnetChangeList(), ack.AchievementChangeList(), ack.AvatarFishingChangeList(),
          ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList(), ack.FishBookChangeList());
    Follow(ackHandler);
    Log(&EventLogManager::OnFishingPlay, residentID, {assets, nonAssets});
  };
  // `ackHandler` runs from the success handler and `errorHandler` on failure, so the caller can
  // end its fishing scene either way.
  return Ask<Kivra::FishingAck>(request, onSuccess)->OnFailure(errorHandler);
}

// Grade and size have the same type, so the compiler does not notice if a caller swaps them.
Context SendFishFillet(std::int32_t fishRefID, std::int32_t grade, std::int32_t size) {
  auto request = New<Kivra::FishFilletReq>();
  request->SetFishRef(fishRefID);
  request->SetFishSize(size);
  // The wire field has 16 bits, so a grade must not exceed 32767.
  request->SetGrade(static_cast<std::int16_t>(grade));
  auto onSuccess = [=, residentID = ResidentID()](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FishKeepnetChangeList(), ack.AchievementChangeList());
    // Applied for its effect alone; the log below takes only the assets.
    ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnFishingFillet, residentID, fishRefID, assets);
  };
  return Ask<Kivra::FishFilletAck>(request, onSuccess)
      ->OnCatch(Kivra::FishResult::OverflowStorage, TellBarnIsFullOfFinds);
}

}  // namespace NetworkHelper
