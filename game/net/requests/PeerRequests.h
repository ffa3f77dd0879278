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

// What players tell each other in a town, by way of its server. Nothing answers, and without a connection it is lost.
// The numbers that put them in order come from the player's CharacterNetSync.
namespace NetworkHelper::P2P {

// In a room, or outdoors with two zeros. Who the player is and what they are doing may be left out.
void SendPositionSpawn(std::int32_t interiorType, std::int64_t buildingId, engine::Vector2 targetPosition,
                       float targetHeight, float targetAngle, std::shared_ptr<Kivra::PeerInfo> peerInfo,
                       std::shared_ptr<Kivra::SpawnAction> action);
void SendPositionMove(std::int64_t syncID, engine::Vector2 targetPosition, float targetAngle, float stopDistance,
                      bool fastMove);
// To somebody, or to nobody in particular: 0.
void SendEmotion(std::int32_t emotionRefID, std::int64_t acteeID, engine::Vector2 acteePos);

// Onto a prop, and off it.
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

// The state is named as in E_CHARACTER_STATE. The cast is given back, to be told again to those who come later.
std::shared_ptr<Kivra::PondFishingRoute> SendPondFishingCast(std::int64_t syncID, std::string_view characterState,
                                                             std::int32_t fishRef, std::int32_t fishSize,
                                                             engine::Vector2 currentPos, engine::Vector2 corkPos);
void SendPondFishing(std::int64_t syncID, std::string_view characterState, std::int32_t fishRef, std::int32_t fishSize);

void SendUpdateUIState(std::int64_t syncID, UIState state);
void SendLemurGameHit(std::int64_t syncID, std::int32_t gemNo, std::int32_t hitCount, bool hitSuccess);
void SendTownLandChange(std::int64_t syncID, std::vector<std::shared_ptr<Kivra::TownLand>> townLands);

}  // namespace NetworkHelper::P2P
