#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// Requests about the house on the shown land, its room, and the landmark. Callbacks run after every answer.
namespace NetworkHelper {

Context SendDecoItemAdd(std::int32_t itemRefId, std::shared_ptr<Kivra::GrPos3> pos, Kivra::Blueprint::Direction dir,
                        GOAction<>::Pointer nextFun);
Context SendDecoItemMove(std::int64_t decoId, std::shared_ptr<Kivra::GrPos3> pos, Kivra::Blueprint::Direction dir);
Context SendDecoItemRemove(std::int64_t decoId, Core::Action<> nextFun);

// These change floors, wallpapers and partitions: the listed slots (Replace), all slots (AddAll), or all slots with one
// design (RemoveByRef).
Context SendLinoleumReplace(std::vector<std::shared_ptr<Kivra::Linoleum>> linoleumList, GOAction<>::Pointer ackHandler);
Context SendWallpaperReplace(std::vector<std::shared_ptr<Kivra::WallPaper>> wallPaperList,
                             GOAction<>::Pointer ackHandler);
Context SendPartitionReplace(std::vector<std::shared_ptr<Kivra::Partition>> partitionList,
                             GOAction<>::Pointer ackHandler);
Context SendLinoleumAddAll(std::int32_t linoleumRef, Core::Action<> ackHandler);
Context SendWallPaperAddAll(std::int32_t wallpaperRef, Core::Action<> ackHandler);
Context SendLinoleumRemoveByRef(std::int32_t linoleumRef, Core::Action<> ackHandler);
Context SendWallPaperRemoveByRef(std::int32_t wallpaperRef, Core::Action<> ackHandler);
Context SendPartitionRemoveByRef(std::int32_t partitionRef, Core::Action<> ackHandler);
Context SendHouseInteriorRemoveAll(Core::Action<> ackHandler);

Context SendHouseMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                      GOAction<bool>::Pointer nextFun);
Context SendHouseUpgrade(std::int32_t houseRefID);

Context SendLandmarkMove(std::int32_t landmarkNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir);
Context SendLandmarkUpgrade(std::int32_t landmarkNo);

}  // namespace NetworkHelper
