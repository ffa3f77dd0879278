#include "game/jobs/people/PeerJobs.h"

#include "engine/platform/log/Log.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/MyPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/characters/sync/CharacterNetSyncPlayback.h"
#include "game/characters/sync/PeerValues.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/avatar/PeerLocation.h"
#include "game/data/chat/ChatMessage.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/jobs/town/SceneChange.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/floating/FloatingNotices.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Level.h"
#include "schema/wire/Outfit.h"
#include "schema/wire/Peer.h"
#include "schema/wire/Pet.h"

namespace {

std::shared_ptr<PeerLocation> FindPeer(std::int64_t avatarId) {
  auto& peers = DataManager::Instance().PeerLocations;
  auto found = std::ranges::find(peers, avatarId, &PeerLocation::AvatarID);
  return found == peers.end() ? nullptr : *found;
}

std::shared_ptr<PeerLocation> FindOrAddPeer(std::int64_t avatarId) {
  if (auto peer = FindPeer(avatarId)) return peer;
  auto peer = DataManager::Instance().PeerLocations.emplace_back(std::make_shared<PeerLocation>());
  peer->AvatarID = avatarId;
  return peer;
}

std::shared_ptr<AvatarData> AvatarOfPeer(std::int64_t avatarId) {
  auto* avatar = DataManager::Instance().Avatars.Find(avatarId);
  return avatar ? *avatar : nullptr;
}

CharacterNetSyncPlayback* PlaybackOf(const AvatarData& avatar) {
  return avatar.Character ? avatar.Character->GetComponent<CharacterNetSyncPlayback>() : nullptr;
}

// Closes the action menu of a visitor who goes away. Otherwise it would stay over the empty place.
void CloseMenuOf(const AvatarData& avatar) {
  if (avatar.Character) UIManager::Instance().DeselectTarget(avatar.Character->object);
}

// Announces the visitor in the chat and over the town, but not on a guild's land, where people come and go all day.
void AnnounceVisitor(const PeerLocation& peer, bool isLeaving) {
  if (!peer.Info || DataManager::Instance().IsInAllianceTown()) return;
  std::string line = isLeaving ? "[FF0000]" + StringUtil::GetUIString("Visitor_LeaveMessage")
                               : "[00965a]" + StringUtil::GetUIString("Visitor_JoinMessage");
  DialogManager::Instance().ChattingNormal(peer.AvatarID, peer.Info->Nickname(), peer.Info->LevelPoint(), line,
                                           ChatType::TOWN_SYSTEM, ServerNow());
  auto& widgets = WidgetManager::Instance();
  auto* notice = widgets.Get<FloatingVisitor>();
  if (!notice) notice = widgets.Show<FloatingVisitor>();
  if (notice) notice->PlayWithMsg(peer.Info->Nickname(), peer.AvatarID, isLeaving);
}

std::shared_ptr<AvatarData> Introduce(PeerLocation& peer, std::shared_ptr<Kivra::PeerInfo> info, bool isNew) {
  auto& stored = DataManager::Instance().Avatars[peer.AvatarID];
  if (!stored) stored = std::make_shared<AvatarData>(peer.AvatarID);
  auto avatar = stored;
  auto level = std::make_shared<Kivra::AvatarLevel>();
  level->SetLevel(info->LevelPoint());
  auto outfit = info->Outfit() ? info->Outfit() : std::make_shared<Kivra::AvatarOutfit>();
  avatar->Set(0, info->Nickname(), info->Gender(), *outfit, level, info->GuildName(), info->FameRef());
  peer.Info = std::move(info);
  AvatarManager::Instance().SetFriendOnline(avatar);
  avatar->IsNew = isNew;
  if (isNew) {
    AnnounceVisitor(peer, false);
    DataManager::Instance().VisitorsChanged.Send(true);
  }
  return avatar;
}

// Returns whether the visitor sits, lies, plays or fishes.
bool IsSettled(const CharacterBase& visitor) {
  return visitor.IsOccupyingProp() || IsAngling(visitor.GetCurrentCharacterState());
}

void SpawnCharacterAndDoAction(const std::shared_ptr<AvatarData>& avatar, const Kivra::SpawnAction* action) {
  AvatarManager::Instance().PlaceAvatar(avatar, false, false);
  auto* playback = PlaybackOf(*avatar);
  if (action && playback && avatar->Position.IsHere() && playback->object->IsActive())
    playback->PlaySpawnAction(*action);
}

// Returns whether the player sits, lies, plays or fishes. Other players only see that after they are told.
bool IsPlayerSettled() {
  const PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  const auto* sync = player ? player->GetComponent<CharacterNetSync>() : nullptr;
  return sync && sync->GetLastingAction();
}

bool IsFreeToStand(engine::Vector2 place, const CharacterBase& player) {
  constexpr float kNear = 1.2f;
  // There may be a fence in between, so the cell halfway is checked, too.
  for (GridPos cell : {GridPos(place), GridPos((place + player.currentPosition) * 0.5f)}) {
    if (!GridSystem::Instance().IsWalkable(player.isOutdoor, cell.gridX, cell.gridY)) return false;
  }
  return std::ranges::none_of(AvatarManager::Instance().Avatars, [&](auto& entry) {
    const CharacterBase* other = entry.second->Character.Get();
    return other && other != &player && engine::Distance(other->currentPosition, place) < kNear;
  });
}

// All players get off the ferry at the same place, and come into a house at its door. If `avatar` already stands where
// the player has arrived, the player's character steps aside.
void StandBeside(const AvatarData& avatar) {
  constexpr float kInside = 0.8f;
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player || !avatar.Character || player->GetCurrentCharacterState() != E_CHARACTER_STATE::IDLE) return;
  engine::Vector2 here = player->currentPosition;
  if (engine::Distance(here, avatar.Character->currentPosition) > kInside) return;
  // If two players arrive at the same moment, each steps aside in another direction.
  float side = avatar.ID < DataManager::Instance().MyAvatarID ? -1.5f : 1.5f;
  for (engine::Vector2 aside : {engine::Vector2{side, 0}, {-side, 0}, {0, 1.5f}, {side, 1.5f}, {-side, 1.5f}, {0, 3}}) {
    if (!IsFreeToStand(here + aside, *player)) continue;
    player->MoveTo(MathFunctions::GetRayCastPhysicPosByLogicPos(here + aside, LayerDef::maskForGround));
    return;
  }
}

void DespawnElvesOf(const PeerLocation& peer, const Kivra::Elf* save) {
  std::vector<std::int64_t> leaving;
  for (const auto& [id, elf] : PetManager::Instance().ElfPets) {
    bool isTheirs = elf->Data->FromOtherPlayer && elf->Data->FromOtherPlayerID == peer.AvatarID;
    if (isTheirs && (!save || save->Id() != id)) leaving.push_back(id);
  }
  for (std::int64_t id : leaving) PetManager::Instance().DespawnElfPet(id);
}

}  // namespace

engine::Routine Jobs::TownRoomJoin(std::int64_t avatarId) {
  FindOrAddPeer(avatarId);
  co_return;
}

engine::Routine Jobs::TownRoomLeave(std::int64_t avatarId) {
  auto peer = FindPeer(avatarId);
  if (!peer) co_return;
  if (avatarId != DataManager::Instance().MyAvatarID) {
    if (auto avatar = AvatarOfPeer(avatarId)) CloseMenuOf(*avatar);
    AvatarManager::Instance().RemoveAvatar(avatarId);
    DespawnPeersPets(*peer);
  }
  AnnounceVisitor(*peer, true);
  DataManager::Instance().VisitorsChanged.Send(false);
  std::erase(DataManager::Instance().PeerLocations, peer);
}

engine::Routine Jobs::SyncAvatarSpawn(std::shared_ptr<Kivra::PositionSpawnRoute> route) {
  auto place = PeersPoint(route->CurPos());
  if (!place || !IsPeersNumber(route->CurHeight()) || !IsPeersNumber(route->CurAngle())) co_return;
  if (route->ActorId() == DataManager::Instance().MyAvatarID) co_return;
  auto peer = FindOrAddPeer(route->ActorId());
  peer->Pos = {.TownRefID = route->TownRef(),
               .interiorID = {static_cast<IdentifierType>(route->InteriorType()), route->HouseId(), 0},
               .x = place->x,
               .y = place->y,
               .height = route->CurHeight(),
               .angle = route->CurAngle()};

  // A new visitor does not know this player's place yet, so it is sent. A player who is still on the ferry sends it
  // after getting off.
  bool isNew = route->Broadcast() && !peer->InformedMe;
  if (isNew && !SceneChange::IsPlayerRiding()) SceneChange::NotifySpawn();
  bool sawNobody = !AvatarManager::Instance().HasActiveFriends();
  // This visitor was in the town before the player and answers for the first time, or gets off the ferry after the
  // player.
  bool isFirstAnswer = !isNew && !peer->Info && route->PeerInfo();
  // A visitor stays new until the player has got off the ferry, but is announced only once.
  auto avatar =
      route->PeerInfo() ? Introduce(*peer, route->PeerInfo(), isNew && !peer->Info) : AvatarOfPeer(peer->AvatarID);
  if (!avatar) co_return;
  bool wasHere = avatar->Position.IsHere();
  avatar->Position = peer->Pos;
  bool isHere = avatar->Position.IsHere();
  if (!isHere) CloseMenuOf(*avatar);
  // Visitors who are settled send their place again whenever somebody else comes. If they are already shown there,
  // their characters stay as they are.
  bool isSettled = avatar->Character && IsSettled(*avatar->Character);
  if (wasHere && isHere && isSettled && route->Action()) {
    if (route->PeerInfo()) SpawnPeersPets(*peer);
    co_return;
  }
  SpawnCharacterAndDoAction(avatar, route->Action().get());
  // A visitor who comes out of a building does not know where the player went while there was nobody to tell. Nor do
  // they see that the player sits or lies, because after a door all characters are shown standing. So both are sent
  // again.
  bool isMissed = sawNobody ? AvatarManager::Instance().HasActiveFriends() : isHere && !wasHere && IsPlayerSettled();
  if (!isNew && !isFirstAnswer && isMissed) SceneChange::NotifySpawn();
  if (!isNew) StandBeside(*avatar);
  SpawnPeersPets(*peer);
}

engine::Routine Jobs::SyncAvatarMove(std::shared_ptr<Kivra::PositionMoveRoute> route) {
  auto peer = FindPeer(route->ActorId());
  auto target = PeersPoint(route->TarPos());
  if (!peer || !target || route->ActorId() == DataManager::Instance().MyAvatarID) co_return;
  peer->Pos.x = target->x;
  peer->Pos.y = target->y;
  peer->Pos.height = MathFunctions::InvalidHeight;
  peer->Pos.angle = 0;
  auto avatar = AvatarOfPeer(peer->AvatarID);
  if (!avatar) co_return;
  // If the player is in another room, the visitor is shown at this place later.
  avatar->Position = peer->Pos;
  if (!peer->Pos.IsHere()) co_return;
  if (!avatar->Character) {
    AvatarManager::Instance().PlaceAvatar(avatar, false, false);
  } else if (auto* playback = PlaybackOf(*avatar)) {
    playback->Add(route->SyncId(), route, false);
  }
}

engine::Routine Jobs::SyncOutfitChange(std::int64_t avatarId, Changes<Kivra::OutfitChangeBase> changes) {
  auto* found = AvatarManager::Instance().Avatars.Find(avatarId);
  if (!found || !(*found)->Appearence) co_return;
  auto avatar = *found;
  // Another gender needs another body, which comes with the next spawn.
  std::erase_if(changes, [](auto& change) { return !change->OutfitChangeBeauty() && !change->OutfitChangeBasic(); });
  ChangeOutfit(*avatar->Appearence, changes);
  if (avatar->Character && avatar->Character->object->IsActive()) {
    CharacterHelper::ApplyOutfit(*avatar->Appearence, avatar->Character.Get(), EquipmentSocket::Body);
  }
}

void Jobs::SpawnPeersPets(const PeerLocation& peer) {
  if (!peer.Info) return;
  PetManager& pets = PetManager::Instance();
  if (peer.Info->PetRef() != 0) {
    auto pet = std::make_shared<Kivra::MyPet>();
    pet->SetPetRef(peer.Info->PetRef());
    pets.Spawn(std::make_shared<MyPetData>(peer.AvatarID, pet))->ResetPhysics();
  }
  const auto& elf = peer.Info->ElfObj();
  DespawnElvesOf(peer, elf.get());
  // A peer may send any id, even that of another player's elf.
  if (!elf || Me().ElfPetDic.Find(elf->Id())) return;
  auto shown = pets.Spawn(std::make_shared<ElfPetData>(elf, peer.AvatarID));
  if (shown->Data->FromOtherPlayerID == peer.AvatarID) shown->ResetPhysics();
}

void Jobs::DespawnPeersPets(const PeerLocation& peer) {
  PetManager::Instance().DespawnMyPet(peer.AvatarID);
  DespawnElvesOf(peer, nullptr);
}
