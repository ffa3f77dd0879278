#pragma once

#include "engine/math/Vector.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Kivra {
class PondFishingRoute;
}
enum class UIState : std::int32_t;

// Messages by which the players in a town tell each other what they do. They go through the town's server, have no
// answer, and are lost without a connection. `syncID` orders a player's messages and comes from their CharacterNetSync.
namespace NetworkHelper::P2P {

// Tells where the player appears: in a room, or outdoors if `interiorType` and `buildingId` are 0. `peerInfo` tells who
// the player is, and `action` what they are doing; both may be nullptr.
void SendPositionSpawn(std::int32_t interiorType, std::int64_t buildingId, engine::Vector2 targetPosition,
                       float targetHeight, float targetAngle, std::shared_ptr<Kivra::PeerInfo> peerInfo,
                       std::shared_ptr<Kivra::SpawnAction> action);
void SendPositionMove(std::int64_t syncID, engine::Vector2 targetPosition, float targetAngle, float stopDistance,
                      bool fastMove);
// `acteeID` is the player to whom the emotion is shown, or 0 for nobody in particular.
void SendEmotion(std::int32_t emotionRefID, std::int64_t acteeID, engine::Vector2 acteePos);

// These tell that the player gets onto a prop, or off it.
void SendFurnitureSit(std::int64_t syncID, std::int64_t furnitureID);
void SendFieldDecoSit(std::int64_t syncID, std::int64_t fieldDecoID);
void SendFacilitySit(std::int64_t syncID, std::int64_t facilityID);
void SendFurnitureLie(std::int64_t syncID, std::int64_t furnitureID);
void SendFieldDecoLie(std::int64_t syncID, std::int64_t fieldDecoID);
void SendFacilityLie(std::int64_t syncID, std::int64_t facilityID);
void SendFurniturePlay(std::int64_t syncID, std::int64_t furnitureID);
void SendFieldDecoPlay(std::int64_t syncID, std::int64_t fieldDecoID);
void SendFacilityPlay(std::int64_t syncID, std::int64_t facilityID);
void SendUnsit(std::int64_t syncID, Kivra::PropActionPointDirection direction);
void SendUnlie(std::int64_t syncID, Kivra::PropActionPointDirection direction);
void SendUnplay(std::int64_t syncID);

void SendFurnitureDice(std::int64_t syncID, std::int64_t furnitureID, std::int32_t number);
void SendFieldDecoDice(std::int64_t syncID, std::int64_t fieldDecoID, std::int32_t number);
void SendFacilityDice(std::int64_t syncID, std::int64_t facilityID, std::int32_t number);

// `characterState` is a name from E_CHARACTER_STATE. Returns the route, which is sent again to players who arrive
// later.
std::shared_ptr<Kivra::PondFishingRoute> SendPondFishingCast(std::int64_t syncID, std::string_view characterState,
                                                             std::int32_t fishRef, std::int32_t fishSize,
                                                             engine::Vector2 currentPos, engine::Vector2 corkPos);
void SendPondFishing(std::int64_t syncID, std::string_view characterState, std::int32_t fishRef, std::int32_t fishSize);

void SendUpdateUIState(std::int64_t syncID, UIState state);
void SendLemurGameHit(std::int64_t syncID, std::int32_t gemNo, std::int32_t hitCount, bool hitSuccess);
void SendTownLandChange(std::int64_t syncID, std::vector<std::shared_ptr<Kivra::TownLand>> townLands);

}  // namespace NetworkHelper::P2P
