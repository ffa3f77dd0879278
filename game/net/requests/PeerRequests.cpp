/*
 * Builds the messages, called routes, that tell what the player's character does, and hands them
 * to the network manager. MakeRoute() enters the actor and the sync id, MakePropRoute() takes the
 * id of a prop as well, and the send functions add their own fields. Everything leaves through
 * Relay(). No function here waits for an answer or changes the state of the game, so the caller
 * has to show the action on its own screen.
 */
#include "game/net/requests/PeerRequests.h"

#include "engine/scene/EnumTable.h"
#include "game/characters/AvatarManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/foundation/VectorExtensions.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/PropRoute.h"
#include "game/ui/framework/UIState.h"
#include "schema/wire/LemurGame.h"
#include "schema/wire/Peer.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/Town.h"

// The names of the interface's states, as routes send them.
ENUM_NAMES(UIState, Idle, Transition, TransitionPre, TransitionPost, Normal, Cinematic, Tutorial, TownLeave, GUIView,
           FullScreenView, Dialog, Emotion, WebView, BirdsEyeView, SelectMultiTarget, FocusTargetAndMoveTo,
           ChangeAvatar, MyCostume, TryOn, BeautyShop, PlaceOutdoorReady, PlaceOutdoor, PlaceOutdoorSelect,
           PlaceIndoorReadey, PlaceIndoor, PlaceIndoorSelect, TreeHarvest, TreeCut, TreePlant, CropSeed, CropHarvest,
           LivestockFeed, LivestockGather, WildGather, PetFeed, Lucky, FishingFloatThrow, FishingResult, PondFishing,
           DisplayFurnitre, KickAnimal, FarmWater, ScreenShot, WaterTank, CraftShop, TreeWater, PetCare, PetItemCollect,
           LemurGameReady, LemurGame, Joystick, FarmRangeSelect)

namespace NetworkHelper::P2P {
namespace {

using VectorExtensions::ToProtocolVector2;

// Read anew for each route, so that a change of avatar takes effect with the next message.
std::int64_t MyActorID() { return DataManager::Instance().MyAvatarID; }

// Reliable unless the caller says otherwise. The exceptions are moves and interface states, where
// the next message replaces what a lost one would have said. A lost sitting down or dice number
// would not be made good in this way.
void Relay(const std::shared_ptr<Kivra::RouteBase>& route, P2POption option = P2POption::ReliableSend) {
  NetworkManager::Instance().SendRouteTo(TSocketType::TS, route, option);
}

// For routes that have a sync id. The spawn and emotion routes have none set here, so their
// functions fill in the actor themselves.
template <class Route>
std::shared_ptr<Route> MakeRoute(std::int64_t syncID) {
  auto route = std::make_shared<Route>();
  route->SetActorId(MyActorID());
  route->SetSyncId(syncID);
  return route;
}

// Shared by sitting and lying. The route names no prop, so the receiver has to know from the
// earlier message where the actor is.
template <class Route>
void RelayGettingUp(std::int64_t syncID, Kivra::PropActionPointDirection direction) {
  auto route = MakeRoute<Route>(syncID);
  route->SetDirection(direction);
  Relay(route);
}

// The number is already thrown when it comes here. It is sent along so that others show the same
// result and do not throw for themselves.
template <class Route>
void RelayDice(std::int64_t syncID, std::int64_t propID, std::int32_t number) {
  auto route = MakePropRoute<Route>(MyActorID(), syncID, propID);
  route->SetNumber(number);
  Relay(route);
}

// Does not send, so that a cast can add its positions first. The state's name is copied into a
// string of the route's own, because the view may end before the route does.
std::shared_ptr<Kivra::PondFishingRoute> MakeFishingRoute(std::int64_t syncID, std::string_view characterState,
                                                          std::int32_t fishRef, std::int32_t fishSize) {
  auto route = MakeRoute<Kivra::PondFishingRoute>(syncID);
  route->SetCharacterState(std::string(characterState));
  route->SetFishRef(fishRef);
  route->SetFishSize(fishSize);
  return route;
}

}  // namespace

void SendPositionSpawn(std::int32_t interiorType, std::int64_t buildingId, engine::Vector2 targetPosition,
                       float targetHeight, float targetAngle, std::shared_ptr<Kivra::PeerInfo> peerInfo,
                       std::shared_ptr<Kivra::SpawnAction> action) {
  // A spawn has to name its town, so nothing is sent while no town is loaded.
  const auto& town = DataManager::Instance().Town;
  if (!town) return;
  auto route = std::make_shared<Kivra::PositionSpawnRoute>();
  route->SetActorId(MyActorID());
  // No other route here sets this flag.
  route->SetBroadcast(true);
  route->SetTownRef(town->TownRefID);
  route->SetInteriorType(interiorType);
  route->SetHouseId(buildingId);
  route->SetCurPos(ToProtocolVector2(targetPosition));
  route->SetCurHeight(targetHeight);
  route->SetCurAngle(targetAngle);
  // Both parts are optional. If they are null, their fields stay unset, and the receiver can tell
  // that from a part with default values.
  if (peerInfo) route->SetPeerInfo(std::move(peerInfo));
  if (action) route->SetAction(std::move(action));
  Relay(route);
}

// Sends where the character is going and not where it is. The receiver has to walk its copy there
// and stop at `stopDistance` from the target.
void SendPositionMove(std::int64_t syncID, engine::Vector2 targetPosition, float targetAngle, float stopDistance,
                      bool fastMove) {
  auto route = MakeRoute<Kivra::PositionMoveRoute>(syncID);
  route->SetTarPos(ToProtocolVector2(targetPosition));
  route->SetTarAngle(targetAngle);
  route->SetStopDistance(stopDistance);
  route->SetFastMove(fastMove);
  Relay(route, P2POption::UnreliableSend);
}

void SendEmotion(std::int32_t emotionRefID, std::int64_t acteeID, engine::Vector2 acteePos) {
  const CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  auto route = std::make_shared<Kivra::EmotionRoute>();
  route->SetActorId(MyActorID());
  // The message has 16 bits for the ref, so values above 32767 would be changed by the cast.
  route->SetEmotionRef(static_cast<std::int16_t>(emotionRefID));
  // The player's character may not exist at this moment. The emotion is then sent all the same,
  // with the angle 0.
  route->SetAngle(player ? player->currentAngle : 0);
  route->SetActeeID(acteeID);
  route->SetActeePos(ToProtocolVector2(acteePos));
  Relay(route);
}

// Sitting, lying and playing each have three functions, for furniture, field decorations and
// facilities. These differ in the type of the route alone, and that type tells the receiver what
// kind of prop the id belongs to. An id sent with the wrong function would therefore be looked up
// among the wrong props.
void SendFurnitureSit(std::int64_t syncID, std::int64_t furnitureID) {
  Relay(MakePropRoute<Kivra::FurnitureSitRoute>(MyActorID(), syncID, furnitureID));
}
void SendFieldDecoSit(std::int64_t syncID, std::int64_t fieldDecoID) {
  Relay(MakePropRoute<Kivra::FieldDecoSitRoute>(MyActorID(), syncID, fieldDecoID));
}
void SendFacilitySit(std::int64_t syncID, std::int64_t facilityID) {
  Relay(MakePropRoute<Kivra::FacilitySitRoute>(MyActorID(), syncID, facilityID));
}
void SendFurnitureLie(std::int64_t syncID, std::int64_t furnitureID) {
  Relay(MakePropRoute<Kivra::FurnitureLieRoute>(MyActorID(), syncID, furnitureID));
}
void SendFieldDecoLie(std::int64_t syncID, std::int64_t fieldDecoID) {
  Relay(MakePropRoute<Kivra::FieldDecoLieRoute>(MyActorID(), syncID, fieldDecoID));
}
void SendFacilityLie(std::int64_t syncID, std::int64_t facilityID) {
  Relay(MakePropRoute<Kivra::FacilityLieRoute>(MyActorID(), syncID, facilityID));
}
void SendFurniturePlay(std::int64_t syncID, std::int64_t furnitureID) {
  Relay(MakePropRoute<Kivra::FurniturePlayRoute>(MyActorID(), syncID, furnitureID));
}
void SendFieldDecoPlay(std::int64_t syncID, std::int64_t fieldDecoID) {
  Relay(MakePropRoute<Kivra::FieldDecoPlayRoute>(MyActorID(), syncID, fieldDecoID));
}
void SendFacilityPlay(std::int64_t syncID, std::int64_t facilityID) {
  Relay(MakePropRoute<Kivra::FacilityPlayRoute>(MyActorID(), syncID, facilityID));
}

void SendUnsit(std::int64_t syncID, Kivra::PropActionPointDirection direction) {
  RelayGettingUp<Kivra::UnsitRoute>(syncID, direction);
}
void SendUnlie(std::int64_t syncID, Kivra::PropActionPointDirection direction) {
  RelayGettingUp<Kivra::UnlieRoute>(syncID, direction);
}
// Takes no direction, unlike getting up from a seat or a bed, so it needs no more than the actor
// and the sync id.
void SendUnplay(std::int64_t syncID) { Relay(MakeRoute<Kivra::UnplayRoute>(syncID)); }

// Like the sitting functions, the three dice functions tell the kind of prop by the type of the
// route.
void SendFurnitureDice(std::int64_t syncID, std::int64_t furnitureID, std::int32_t number) {
  RelayDice<Kivra::FurnitureDiceRoute>(syncID, furnitureID, number);
}
void SendFieldDecoDice(std::int64_t syncID, std::int64_t fieldDecoID, std::int32_t number) {
  RelayDice<Kivra::FieldDecoDiceRoute>(syncID, fieldDecoID, number);
}
void SendFacilityDice(std::int64_t syncID, std::int64_t facilityID, std::int32_t number) {
  RelayDice<Kivra::FacilityDiceRoute>(syncID, facilityID, number);
}

std::shared_ptr<Kivra::PondFishingRoute> SendPondFishingCast(std::int64_t syncID, std::string_view characterState,
                                                             std::int32_t fishRef, std::int32_t fishSize,
                                                             engine::Vector2 currentPos, engine::Vector2 corkPos) {
  auto route = MakeFishingRoute(syncID, characterState, fishRef, fishSize);
  route->SetCurPos(ToProtocolVector2(currentPos));
  route->SetCorkPos(ToProtocolVector2(corkPos));
  Relay(route);
  // The caller gets the very object that was sent and not a copy, so a change to it also affects
  // whoever still holds the route.
  return route;
}

// For the states of fishing other than the cast. Both positions stay unset, so a receiver knows
// them from the cast alone.
void SendPondFishing(std::int64_t syncID, std::string_view characterState, std::int32_t fishRef,
                     std::int32_t fishSize) {
  Relay(MakeFishingRoute(syncID, characterState, fishRef, fishSize));
}

void SendUpdateUIState(std::int64_t syncID, UIState state) {
  auto route = MakeRoute<Kivra::UpdateStateRoute>(syncID);
  // The state travels as its name and not as its number. Reordering the enum thus does no harm,
  // but the spelling in the table above is part of the message: a renamed state would not be
  // understood by a receiver with the old name.
  route->SetUIState(ToString(state));
  Relay(route, P2POption::UnreliableSend);
}

// The caller has already judged the hit. Hits and misses both go out, reliably, so that the count
// of others keeps up.
void SendLemurGameHit(std::int64_t syncID, std::int32_t gemNo, std::int32_t hitCount, bool hitSuccess) {
  auto route = MakeRoute<Kivra::LemurGameHitRoute>(syncID);
  route->SetGemNo(gemNo);
  route->SetHitCount(hitCount);
  route->SetHitSuccess(hitSuccess);
  Relay(route);
}

void SendTownLandChange(std::int64_t syncID, std::vector<std::shared_ptr<Kivra::TownLand>> townLands) {
  auto route = MakeRoute<Kivra::TownLandChangeRoute>(syncID);
  // The list is moved, but its entries are shared pointers, so the caller may still hold the same
  // lands. They should not be changed once they are handed over.
  route->SetTownLands(std::move(townLands));
  Relay(route);
}

}  // namespace NetworkHelper::P2P
