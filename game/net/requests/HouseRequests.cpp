/*
 * Builds the requests about the house, its room and the landmark, and applies the changes listed
 * in the answers to the local data. Most requests about the house start from NewForShownHouse;
 * moving the house and clearing the interior do not. Changes of floors, wallpapers and partitions
 * go through ChangeRoom, which picks the list to apply by the type of the answer, calls the
 * handler and then queues the notice that the room has changed. Upgrades, and adding or removing a
 * deco item, also apply assets and log them.
 */
#include "game/net/requests/HouseRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/town/TownData.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/House.h"
#include "schema/wire/Interior.h"
#include "schema/wire/Landmark.h"

namespace NetworkHelper {
namespace {

// Reads the land when the request is built, so the request keeps this land even if another one is
// shown before the answer comes.
template <class Request>
std::shared_ptr<Request> NewForShownHouse() {
  auto request = New<Request>();
  request->SetTownRef(ShownTownRef());
  return request;
}

// Serves floors, wallpapers, partitions and new deco items alike, because each of them is named by
// a furniture ref in its request.
template <class Request>
std::shared_ptr<Request> NewForCovering(std::int32_t furnitureRef) {
  auto request = NewForShownHouse<Request>();
  request->SetFurnitureRef(furnitureRef);
  return request;
}

// The branches are chosen at compile time, and the first list that the answer type has decides: a
// type with both a house list and a floor list would use only the house branch. A type with none
// of the first three must have PartitionChangeList(), or the code does not compile.
template <class Ack, class Callback>
Context ChangeRoom(std::shared_ptr<Kivra::ReqBase> request, Callback ackHandler) {
  auto onSuccess = [ackHandler](auto& ack) {
    if constexpr (requires { ack.HouseChangeList(); }) {
      if (!ack.FurnitureChangeList().empty()) ApplyAssets(AssetsOf(ack));
      Apply(ack.HouseChangeList());
    } else if constexpr (requires { ack.LinoleumChangeList(); }) {
      Apply(ack.LinoleumChangeList());
    } else if constexpr (requires { ack.WallPaperChangeList(); }) {
      Apply(ack.WallPaperChangeList());
    } else {
      Apply(ack.PartitionChangeList());
    }
    // Covers success, while OnFailure below covers a failure, so the handler gets its call either
    // way.
    Follow(ackHandler);
    // Queued last, so that it comes after the jobs that were pushed before it, including those
    // from the handler.
    JobHelper::Push([] { Me().Furniture->RoomChangedAt.Touch(); });
  };
  return Ask<Ack>(std::move(request), onSuccess)->OnFailure(ackHandler);
}

}  // namespace

Context SendDecoItemAdd(std::int32_t itemRefId, std::shared_ptr<Kivra::GrPos3> pos, Kivra::Blueprint::Direction dir,
                        GOAction<>::Pointer nextFun) {
  auto request = NewForCovering<Kivra::DecoItemAddReq>(itemRefId);
  request->SetPos(std::move(pos));
  request->SetDirection(dir);
  auto onSuccess = [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.DecoItemChangeList(), ack.HouseChangeList());
    Log(&EventLogManager::OnDecoItemAdd, {assets, nonAssets});
  };
  return Ask<Kivra::DecoItemAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendDecoItemMove(std::int64_t decoId, std::shared_ptr<Kivra::GrPos3> pos, Kivra::Blueprint::Direction dir) {
  auto request = NewForShownHouse<Kivra::DecoItemMoveReq>();
  // The request takes 32 bits, so `decoId` has to fit: 2147483647 is the highest number that
  // passes unchanged.
  request->SetDecoItemNo(static_cast<std::int32_t>(decoId));
  request->SetPos(std::move(pos));
  request->SetDirection(dir);
  return Ask<Kivra::DecoItemMoveAck>(request, [](auto& ack) { Apply(ack.DecoItemChangeList()); });
}

Context SendDecoItemRemove(std::int64_t decoId, Core::Action<> nextFun) {
  auto request = NewForShownHouse<Kivra::DecoItemRemoveReq>();
  request->SetDecoItemNo(static_cast<std::int32_t>(decoId));
  auto onSuccess = [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.DecoItemChangeList(), ack.HouseChangeList());
    Log(&EventLogManager::OnDecoItemRemove, assets);
  };
  return Ask<Kivra::DecoItemRemoveAck>(request, onSuccess)->Then(nextFun);
}

Context SendLinoleumReplace(std::vector<std::shared_ptr<Kivra::Linoleum>> linoleumList,
                            GOAction<>::Pointer ackHandler) {
  auto request = NewForShownHouse<Kivra::LinoleumReplaceReq>();
  request->SetLinoleumList(std::move(linoleumList));
  return ChangeRoom<Kivra::LinoleumReplaceAck>(request, ackHandler);
}

Context SendWallpaperReplace(std::vector<std::shared_ptr<Kivra::WallPaper>> wallPaperList,
                             GOAction<>::Pointer ackHandler) {
  auto request = NewForShownHouse<Kivra::WallPaperReplaceReq>();
  // An entry with TownRef 0 gets the land of the request, and other values stay: with land 3
  // shown, 0 becomes 3 and 5 stays 5. The entries are shared pointers, so the caller's own objects
  // change too, and none of them may be null.
  for (const auto& wallpaper : wallPaperList) {
    if (wallpaper->TownRef() == 0) wallpaper->SetTownRef(request->TownRef());
  }
  request->SetWallPaperList(std::move(wallPaperList));
  return ChangeRoom<Kivra::WallPaperReplaceAck>(request, ackHandler);
}

Context SendPartitionReplace(std::vector<std::shared_ptr<Kivra::Partition>> partitionList,
                             GOAction<>::Pointer ackHandler) {
  auto request = NewForShownHouse<Kivra::PartitionReplaceReq>();
  request->SetPartitionList(std::move(partitionList));
  return ChangeRoom<Kivra::PartitionReplaceAck>(request, ackHandler);
}

Context SendLinoleumAddAll(std::int32_t linoleumRef, Core::Action<> ackHandler) {
  return ChangeRoom<Kivra::LinoleumAddAllAck>(NewForCovering<Kivra::LinoleumAddAllReq>(linoleumRef), ackHandler);
}

Context SendWallPaperAddAll(std::int32_t wallpaperRef, Core::Action<> ackHandler) {
  return ChangeRoom<Kivra::WallPaperAddAllAck>(NewForCovering<Kivra::WallPaperAddAllReq>(wallpaperRef), ackHandler);
}

Context SendLinoleumRemoveByRef(std::int32_t linoleumRef, Core::Action<> ackHandler) {
  return ChangeRoom<Kivra::LinoleumRemoveByRefAck>(NewForCovering<Kivra::LinoleumRemoveByRefReq>(linoleumRef),
                                                   ackHandler);
}

Context SendWallPaperRemoveByRef(std::int32_t wallpaperRef, Core::Action<> ackHandler) {
  return ChangeRoom<Kivra::WallPaperRemoveByRefAck>(NewForCovering<Kivra::WallPaperRemoveByRefReq>(wallpaperRef),
                                                    ackHandler);
}

Context SendPartitionRemoveByRef(std::int32_t partitionRef, Core::Action<> ackHandler) {
  return ChangeRoom<Kivra::PartitionRemoveByRefAck>(NewForCovering<Kivra::PartitionRemoveByRefReq>(partitionRef),
                                                    ackHandler);
}

Context SendHouseInteriorRemoveAll(Core::Action<> ackHandler) {
  // Sets no land and no furniture ref, unlike the other room requests.
  return ChangeRoom<Kivra::HouseInteriorRemoveAllAck>(New<Kivra::HouseInteriorRemoveAllReq>(), ackHandler);
}

Context SendHouseMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                      GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::HouseMoveReq>();
  SetPlace(*request, std::move(pos), dir);
  return Ask<Kivra::HouseMoveAck>(request, [](auto& ack) { Apply(ack.HouseChangeList()); })->Then(nextFun);
}

Context SendHouseUpgrade(std::int32_t houseRefID) {
  auto request = NewForShownHouse<Kivra::HouseUpgradeReq>();
  request->SetHouseRef(houseRefID);
  return Ask<Kivra::HouseUpgradeAck>(request, [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    // Besides the house itself, the answer can change what is in it, so all five lists are applied
    // before the log entry.
    Apply(ack.HouseChangeList(), ack.DecoItemChangeList(), ack.WallPaperChangeList(), ack.LinoleumChangeList(),
          ack.PartitionChangeList());
    Log(&EventLogManager::OnHouseConstruct, houseRefID, assets);
  });
}

Context SendLandmarkMove(std::int32_t landmarkNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir) {
  auto request = New<Kivra::LandmarkMoveReq>();
  request->SetLandmarkNo(landmarkNo);
  request->SetPos(std::move(pos));
  request->SetDirection(dir);
  return Ask<Kivra::LandmarkMoveAck>(request, [](auto& ack) { Apply(ack.LandmarkChangeList()); });
}

Context SendLandmarkUpgrade(std::int32_t landmarkNo) {
  auto request = New<Kivra::LandmarkUpgradeReq>();
  request->SetLandmarkNo(landmarkNo);
  return Ask<Kivra::LandmarkUpgradeAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.LandmarkChangeList(), ack.LadderGameChangeList());
    // Looks up the town when the job runs and not when the answer comes. There may be no town
    // then, and in that case nothing is logged. `assets` is copied into the job because the
    // handler has ended by that time.
    JobHelper::Push([assets] {
      const auto& town = DataManager::Instance().Town;
      if (town) EventLogManager::Instance().OnLandmarkConstruct(town->TownRefID, assets);
    });
  });
}

}  // namespace NetworkHelper
