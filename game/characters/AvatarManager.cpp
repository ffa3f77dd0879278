/*
 * Creates, places, swaps and destroys the characters of the player and of visiting friends, and
 * turns or moves the player on request. Avatars holds the data by ID and OnlineFriends lists the
 * visitors. The data refers to a present form (Identity, and Character if it is visible) and for
 * visitors perhaps a parked one (InactiveObject). When a town is prepared, OnScenePreparing()
 * decides who is active and PlaceAvatar() fetches or builds the form, dresses it and puts it in
 * place. UnloadTown() stores the player's place and destroys the visitors' forms, while the
 * player's object stays until UnloadGame().
 */
#include "game/characters/AvatarManager.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Scene.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/FriendCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/looks/CharacterFootDust.h"
#include "game/characters/looks/CharacterShadow.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/VehicleStates.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/characters/sync/CharacterNetSyncPlayback.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/MasterJobs.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/locators/AvatarLocatorWidget.h"
#include "game/ui/framework/locators/FriendLocatorWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Train.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/paths/TargetPos.h"
#include "game/world/play/TraitPropActionPoint.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Building.h"

#include <algorithm>

namespace {

constexpr std::string_view kPlayerLocator = AvatarLocatorWidget::kID, kVisitorLocator = FriendLocatorWidget::kID;
// Characters have to leave a prop that is about to be moved, even while they are still sitting down.
constexpr auto kMakeWay = ReleasePropOptions::MandatoryRelease | ReleasePropOptions::FallOnGround;

template <class... Components>
void EnsureComponents(engine::SceneObject* object) {
  (GOHelper::GetOrAddComponent<Components>(object), ...);
}

// Makes the object, and the character on it if there is one, represent the avatar.
void Embody(AvatarData& avatar, engine::SceneObject* object) {
  avatar.Identity = GOHelper::GetOrAddComponent<Identity>(object);
  avatar.Identity->Set(InstanceID{IdentifierType::Avatar, avatar.ID, 0}, 0);
  // Null for the empty object of an invisible visitor. The other methods tell the two forms apart
  // by this, so a set Identity does not imply a Character.
  avatar.Character = object->GetComponent<CharacterBase>();
}

void BuildHuman(CharacterBase& character, const AvatarData& avatar) {
  // Reads the gender from the appearance, which therefore has to be present before a character is
  // built.
  character.InitBones("human", avatar.Appearence->Gender);
  character.InitAnimation({"human", "human_emotion"});
  CharacterHelper::AddAvoidanceCollider(*character.object);
}

// Switches a visitor between character and empty object: deactivates the present one and activates the other. Returns
// false if the other one does not exist yet.
bool SwapForms(AvatarData& avatar, bool wantsCharacter) {
  // Copied first, because InactiveObject is overwritten below with the form that is being put
  // away.
  engine::Ref<engine::SceneObject> parked = avatar.InactiveObject;
  if (avatar.Identity) {
    avatar.InactiveObject = avatar.Identity->object;
    avatar.InactiveObject->SetActive(false);
    avatar.Identity = nullptr;
    avatar.Character = nullptr;
  }
  // By now the present form has been parked, even if the result is false. Identity and Character
  // are then empty, and the caller has to build the wanted form and call Embody().
  if (!parked || (parked->GetComponent<CharacterBase>() != nullptr) != wantsCharacter) return false;
  // Still equal if there was no present form to park. Without this, the same object would be
  // present and parked at once.
  if (avatar.InactiveObject == parked) avatar.InactiveObject = nullptr;
  parked->SetActive(true);
  Embody(avatar, parked.Get());
  return true;
}

void DestroyForm(engine::SceneObject* form) {
  if (!form) return;
  // Both calls need the components, so they come before the object is destroyed.
  if (auto* playback = form->GetComponent<CharacterNetSyncPlayback>()) playback->Flush();
  if (auto* character = form->GetComponent<CharacterBase>()) character->OnFreeResource();
  form->Destroy();
}

void DestroyPresentForm(AvatarData& avatar) {
  // Takes Identity out of the avatar before the object goes, so the avatar does not refer to a
  // form that is being destroyed. A parked form is left alone.
  if (auto identity = std::exchange(avatar.Identity, nullptr)) DestroyForm(identity->object);
  avatar.Character = nullptr;
}

void DestroyParkedForm(AvatarData& avatar) { DestroyForm(std::exchange(avatar.InactiveObject, nullptr).Get()); }

void StandAt(CharacterBase& character, LocalPosition& place) {
  engine::Vector2 point{place.x, place.y};
  if (place.height == MathFunctions::InvalidHeight) {
    // The measured height is written back into the avatar's own position, so a later placement at
    // the same spot uses it without another raycast.
    place.height = MathFunctions::GetRaycastHeightByLogicPos(point, LayerDef::maskForGroundHeight);
  }
  // Comes first, because a character that is on a prop is moved when it gets off.
  character.ChangeState(std::make_shared<CharacterStateIdle>(), true);
  character.isOutdoor = place.IsOutdoor();
  character.SetPosition(point);
  character.SetHeight(place.height);
  character.SetAngle(place.angle);
  character.ForceUpdatePhysics();
}

void GetOffAndStop(CharacterBase& character, ReleasePropOptions options) {
  auto stop = [who = engine::Ref(&character)] { who->StopPathMove(false); };
  character.ReleasePropAndDoAction(character.object->Position(), stop, options);
}

// Returns the position of the target, or an empty optional if it is not found. If the target is of none of these kinds,
// also logs an error.
std::optional<engine::Vector2> PlaceOfTarget(const Reactive::TargetBase& target,
                                             std::initializer_list<Reactive::Targets> kinds) {
  using enum Reactive::Targets;
  if (std::ranges::count(kinds, target.targetType) == 0) {
    engine::LogError("Not implemented!");
    return {};
  }
  if (target.targetType == Pos) {
    auto& point = static_cast<const Reactive::TargetPos&>(target);
    return engine::Vector2{point.x, point.y};
  }
  if (target.targetType == Grid) {
    auto& cell = static_cast<const Reactive::TargetGrid&>(target);
    return MathFunctions::GetLogicPosByGridPos(GridPos(cell.x, cell.y));
  }
  // Only Npc remains here, because the callers list no kinds besides Npc, Grid and Pos. A further
  // kind needs its own branch above, or it would be cast to the wrong type.
  CharacterBase* npc = NPCManager::Instance().GetNPC(static_cast<const Reactive::TargetNpc&>(target).id);
  return npc ? std::optional(npc->currentPosition) : std::nullopt;
}

engine::Vector3 GroundUnder(engine::Vector2 point) {
  return MathFunctions::GetRayCastPhysicPosByLogicPos(point, LayerDef::maskForGroundHeight);
}

}  // namespace

AvatarManager::AvatarManager() {
  // The handlers capture `this`, so the manager has to live as long as the subscriptions.
  auto& events = WorldEventManager::Instance();
  events.OnSceneBeforeChangingAsObservable()
      .Subscribe([this](const WorldEventManager::Event&) {
        // AllCharacters() returns a list of its own, so a change of state may alter Avatars during
        // the loop. The test for null covers a character that has been destroyed in the meantime.
        for (auto& character : AllCharacters()) {
          if (character) character->ChangeState(std::make_shared<CharacterStateIdle>());
        }
      })
      .ForTheProcess();
  events.OnScenePrepareAsObservable()
      .Subscribe([this](const WorldEventManager::Event& event) {
        auto* args = event->GetParam<std::shared_ptr<SceneChangedEventArgs>>(0);
        // Both the parameter and the pointer in it may be empty. Scenes other than towns place
        // nobody here.
        if (args && *args && (*args)->sceneType == SceneType::Town) OnScenePreparing(**args);
      })
      .ForTheProcess();
}

void AvatarManager::OnScenePreparing(const SceneChangedEventArgs& args) {
  // Goes through a copy, because PlaceAvatar() can reach EnsureHasAvatarCharacter(), which adds to
  // Avatars.
  for (auto& [id, avatar] : decltype(Avatars)(Avatars)) {
    bool active = false, onTrain = false, onBalloon = false;
    auto* player = dynamic_cast<PlayerCharacter*>(avatar->Character.Get());
    auto* visitor = dynamic_cast<FriendCharacter*>(avatar->Character.Get());
    // A visitor who is shown as an empty object has no Character, so the parked character is asked
    // instead. This lets an invisible visitor become visible in the new scene.
    if (!visitor && avatar->InactiveObject) visitor = avatar->InactiveObject->GetComponent<FriendCharacter>();
    if (player) {
      player->UpdatePositionDataAtBeginningScene(*avatar, args, active, onTrain, onBalloon);
    } else if (visitor) {
      visitor->UpdatePositionDataAtBeginningScene(*avatar, args, active);
    } else {
      active = true;  // the visitor has no character yet; PlaceAvatar() creates it if it is needed
    }

    if (active) {
      PlaceAvatar(avatar, onTrain, onBalloon);
    } else if (avatar->Character) {
      // The character is only hidden. It remains the avatar's present form and is activated again
      // by ApplyPositionAndOutfit().
      avatar->Character->StopAnim();
      avatar->Character->object->SetActive(false);
    }
  }
  // From here on UnloadTown() may store the player's place.
  isPlayerPlaced_ = true;
}

void AvatarManager::UnloadTown(bool isSwitch) {
  // Kept for the arrival in the next town, where ApplyPositionAndOutfit() hands it to the train.
  switchTown = isSwitch;
  if (PlayerCharacter* player = GetPlayerCharacter()) {
    // Otherwise the character would be unloaded together with the train or the swing that it is on.
    if (auto group = GameManager::Scene->CharacterGroup) player->object->SetParent(group.Get());
    if (auto* widgets = player->GetComponent<CharacterWidgetHolder>()) widgets->Hide(kPlayerLocator);
    // If the player has not arrived in this town yet, the place that was stored before is kept.
    if (std::exchange(isPlayerPlaced_, false)) SavePlayersLocation();
  }
  DestroyFriendAll(isSwitch);
  // On a switch of towns the avatars and the list of visitors survive and only the visitors'
  // objects are destroyed, so the next scene can build them again. Otherwise both collections end
  // up empty.
  if (!isSwitch) Avatars.clear();
}

void AvatarManager::DestroyFriendAll(bool keepOnline) {
  // Works on a copy of the list, so the loop does not depend on OnlineFriends staying unchanged
  // while objects are destroyed.
  for (const Avatar& visitor : std::vector(OnlineFriends)) {
    DestroyPresentForm(*visitor);
    DestroyParkedForm(*visitor);
  }
  if (!keepOnline) OnlineFriends.clear();
  JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
}

void AvatarManager::SavePlayersLocation() {
  const DataManager& data = DataManager::Instance();
  PlayerCharacter* player = GetPlayerCharacter();
  // SaveAvatarLocation() dereferences the town, so the place is stored only while a town scene and
  // its data exist.
  bool isInTown = GameManager::IsTownScene() && data.MyAvatar && data.Town;
  if (player && isInTown && !PackingManager::Instance().KickOffGame_Sell) SaveAvatarLocation(*player);
}

void AvatarManager::UnloadGame() {
  // Searches by tag instead of using playerCharacter, which may never have been filled.
  // DestroyForm() accepts nullptr if there is no player.
  DestroyForm(FindPlayer());
  playerCharacter = nullptr;
}

void AvatarManager::SaveAvatarLocation(const CharacterBase& character) const {
  using Key = PlayerLocalData::Key;
  const DataManager& data = DataManager::Instance();
  PlayerLocalData& local = *data.Local;
  bool isValid = data.IsInMyTown() && character.canSavePosition && !character.onRiding &&
                 character.GetCurrentCharacterState() != E_CHARACTER_STATE::TRAIN_DESTROYED;
  // Serves as the flag for the other keys. When the place is not valid, only this one becomes 0
  // and the rest keep their old values, so a reader has to look here first.
  local.Set(Key::AvatarLoc_InMyTown, isValid ? 1 : 0);
  if (isValid) {
    const InstanceID& building = data.GetWorldScene().BuildingID;
    local.Set(Key::AvatarLoc_TownRef, data.Town->TownRefID);
    local.Set(Key::AvatarLoc_BuildingType, ToString(building.Type()));
    local.Set(Key::AvatarLoc_BuildingID, building.No());
    local.Set(Key::AvatarLoc_Position, character.PlaceToStand());
    local.Set(Key::AvatarLoc_Angle, character.currentAngle);
  }
  local.Save();
}

std::shared_ptr<MyAvatarData> AvatarManager::GetMyAvatar() const { return DataManager::Instance().MyAvatar; }

engine::SceneObject* AvatarManager::FindPlayer() {
  // The search in the group also finds an inactive character.
  if (auto group = GameManager::Scene->CharacterGroup) {
    // Looks only at direct children of the group and takes the first one with the tag.
    for (auto* child = group->FirstChild(); child; child = child->NextSibling()) {
      if (child->Tag() == "Player") return child;
    }
  }
  // Reaches a player whose parent is something else, such as the train or the swing that the
  // character is on.
  return engine::Scenes::FindWithTag("Player");
}

PlayerCharacter* AvatarManager::GetPlayerCharacter() {
  // Tries the cheapest source first: the stored reference, then the avatar under the player's own
  // ID, then the search by tag. A failure is not remembered, so each later call searches again and
  // may return nullptr, which callers have to check.
  if (playerCharacter) return playerCharacter.Get();
  if (const Avatar* me = Avatars.Find(DataManager::Instance().MyAvatarID)) {
    playerCharacter = dynamic_cast<PlayerCharacter*>((*me)->Character.Get());
  }
  if (playerCharacter) return playerCharacter.Get();
  if (auto* player = FindPlayer()) {
    playerCharacter = player->GetComponent<PlayerCharacter>();
  } else {
    engine::LogWarning("Cannot find player character");
  }
  return playerCharacter.Get();
}

void AvatarManager::RemapAvatarID(const Avatar& avatarData) {
  engine::SceneObject* player = FindPlayer();
  if (!player) return;
  // The order matters: Embody() finds the character only if PlayerCharacter has been added, and
  // BuildHuman() uses the Character that Embody() sets.
  EnsureComponents<Talk, CharacterNetSync, CharacterWidgetHolder, CharacterShadow, CharacterFootDust, TraitCoroutineQ,
                   PlayerCharacter>(player);
  Embody(*EnsureHasAvatarCharacter(avatarData), player);
  player->SetActive(true);
  BuildHuman(*avatarData->Character, *avatarData);
}

void AvatarManager::SetPlayerLookAt(bool step, const Reactive::TargetBase& target) {
  PlayerCharacter* player = GetPlayerCharacter();
  if (!player) return;
  float angle = 0;
  // A direction gives the angle by itself. A townsperson or a point first needs a place, from
  // which the angle is worked out relative to the player.
  if (target.targetType == Reactive::Targets::Direction) {
    Kivra::Blueprint::Direction direction{};
    Parse(static_cast<const Reactive::TargetDirection&>(target).direction, direction);
    angle = MathFunctions::GetAngleFromDirection(direction);
  } else if (auto place = PlaceOfTarget(target, {Reactive::Targets::Npc, Reactive::Targets::Pos})) {
    angle = MathFunctions::GetTargetAngle(*player, *place);
  } else {
    return;
  }
  if (step) {
    // With `step` the player enters a turning state that replaces the present one. Without it only
    // the target angle changes and the state goes on.
    player->ChangeState(std::make_shared<CharacterStateTurn>(angle));
  } else {
    player->targetAngle = angle;
  }
}

void AvatarManager::SetPlayerWarpTo(const Reactive::TargetBase& target) {
  PlayerCharacter* player = GetPlayerCharacter();
  auto place = PlaceOfTarget(target, {Reactive::Targets::Grid, Reactive::Targets::Pos});
  if (!player || !place) return;
  player->WarpTo(*place);
  // Points the camera at the player again after the jump, if the scene has a camera controller.
  if (auto camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(player->object);
}

void AvatarManager::SetPlayerMoveTo(bool run, const Reactive::TargetBase& target,
                                    Core::Action<> actionOnTargetReached) {
  PlayerCharacter* player = GetPlayerCharacter();
  auto place = PlaceOfTarget(target, {Reactive::Targets::Npc, Reactive::Targets::Grid, Reactive::Targets::Pos});
  // Without a player or a place the method returns here, and actionOnTargetReached is not called.
  if (!player || !place) return;
  // `place` is a copy, so the townsperson does not move. For one at x = 10 the player walks to x =
  // 8.
  if (target.targetType == Reactive::Targets::Npc) place->x -= 2;  // next to the townsperson
  player->canRun = run;
  // Clears the earlier movement and state before the new path is given, so that they do not act on
  // it.
  player->ResetMove();
  player->ChangeState(std::make_shared<CharacterStateIdle>());
  player->MoveTo(GroundUnder(*place), 0, std::move(actionOnTargetReached), Core::Action<>());
}

AvatarManager::Avatar AvatarManager::EnsureHasAvatarCharacter(const Avatar& avatarData) {
  // An entry with the same ID stays as it is. The argument comes back in either case, so callers
  // can go on with it in the same expression.
  if (!Avatars.Contains(avatarData->ID)) Avatars.Add(avatarData->ID, avatarData);
  return avatarData;
}

AvatarManager::Avatar AvatarManager::SetFriendOnline(const Avatar& avatarData) {
  // Appends without looking for an earlier entry, so it is meant to be called once per arrival.
  // SetFriendOffline() removes every entry with the ID.
  OnlineFriends.push_back(EnsureHasAvatarCharacter(avatarData));
  JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
  // The first visitor switches the game to multi mode; further ones find it already set.
  if (GameManager::NetSync.Value() != NetSyncMode::Multi) GameManager::SetMultiMode(true);
  return avatarData;
}

void AvatarManager::SetFriendOffline(std::int64_t avatarID) {
  std::erase_if(OnlineFriends, [=](const Avatar& visitor) { return visitor->ID == avatarID; });
  // Tests the list after the removal, so the last visitor to leave brings back single mode. An
  // unknown ID does the same if nobody is online.
  if (OnlineFriends.empty()) GameManager::SetSingleMode(true);
  JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
}

AvatarManager::Avatar AvatarManager::CreateFriendCharacter(const Avatar& avatarData) {
  Avatar known = GetOrNull(Avatars, avatarData->ID);
  // Reuses what exists before building anything: a present character stays, and a parked one is
  // swapped in. If SwapForms() fails, it has parked the empty object, and a new character is made
  // below.
  if (known && (known->Character || SwapForms(*known, true))) return known;
  auto* object = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::UtilityObject, "Friend Character",
                                             GameManager::Scene->CharacterGroup.Get());
  // Without the prefab the avatar comes back without a character, which PlaceAvatar() allows for.
  if (!object) return avatarData;
  BuildHuman(*GOHelper::GetOrAddComponent<FriendCharacter>(object), *avatarData);
  EnsureComponents<Talk, CharacterNetSyncPlayback, CharacterWidgetHolder, CharacterShadow, TraitCoroutineQ,
                   TraitTouchable>(object);
  Embody(*EnsureHasAvatarCharacter(avatarData), object);
  return avatarData;
}

AvatarManager::Avatar AvatarManager::CreateInvisibleFriendCharacter(const Avatar& avatarData) {
  if (Avatar known = GetOrNull(Avatars, avatarData->ID)) {
    // The player keeps the character wherever the avatar is. A visitor without a character but
    // with an Identity is invisible already. Only a visible visitor, or one with no present form,
    // goes on to SwapForms().
    bool staysAsItIs = known->Character ? known->Character->IsPlayer() : static_cast<bool>(known->Identity);
    if (staysAsItIs || SwapForms(*known, false)) return known;
  }
  auto* object = engine::SceneObject::New("Invisible friend", GameManager::Scene->CharacterGroup.Get());
  // The new object has no CharacterBase, so Embody() leaves Character null.
  Embody(*EnsureHasAvatarCharacter(avatarData), object);
  EnsureComponents<Talk, CharacterWidgetHolder>(object);
  return avatarData;
}

void AvatarManager::PlaceAvatar(const Avatar& avatarData, bool onTrain, bool onBalloon) {
  Avatar avatar =
      avatarData->Position.IsHere() ? CreateFriendCharacter(avatarData) : CreateInvisibleFriendCharacter(avatarData);
  // Null for an invisible visitor, who needs neither an outfit nor a place.
  if (avatar->Character) ApplyPositionAndOutfit(avatar, *avatar->Character, onTrain, onBalloon);
  // Goes through Identity because that exists in both forms, so an invisible visitor gets a
  // locator, too.
  auto* widgets = avatar->Identity ? avatar->Identity->GetComponent<CharacterWidgetHolder>() : nullptr;
  if (!widgets) return;
  avatar->ID == DataManager::Instance().MyAvatarID ? widgets->Show(kPlayerLocator)
                                                   : widgets->Show(kVisitorLocator, avatar->ID);
}

void AvatarManager::ApplyPositionAndOutfit(const Avatar& avatarData, CharacterBase& character, bool onTrain,
                                           bool onBalloon) {
  if (!avatarData) return;
  // Undoes the hiding in OnScenePreparing() before the character is dressed and put in place.
  character.object->SetActive(true);
  character.ResetGender(avatarData->Appearence->Gender);
  CharacterHelper::ApplyOutfit(*avatarData->Appearence, &character, EquipmentSocket::Undefined);
  character.StopPathMove(false);
  character.ResetAnim();

  // SpawnArrival() is asked only for a character that comes by train. If it returns no train, the
  // character stands at its stored position like one that did not travel.
  if (Train* train = onTrain ? Train::SpawnArrival(switchTown, &character) : nullptr) {
    character.isOutdoor = true;
    character.ChangeState(std::make_shared<CharacterStateTrainRun>(train), true);
  } else if (!onBalloon) {
    StandAt(character, avatarData->Position);
  }
  if (auto* shadow = character.GetComponent<CharacterShadow>()) shadow->InitShadow();
  if (auto* player = dynamic_cast<PlayerCharacter*>(&character)) player->ResetLanternPosition();
}

void AvatarManager::DestroyCharacter(std::int64_t avatarID) {
  // Destroys only the present form. The avatar stays registered, so PlaceAvatar() can give it a
  // new one.
  if (const Avatar* avatar = Avatars.Find(avatarID)) DestroyPresentForm(**avatar);
}

void AvatarManager::RemoveAvatar(std::int64_t avatarID) {
  Avatar avatar = GetOrNull(Avatars, avatarID);
  if (!avatar) return;
  // Gives the prop back while the character still exists. Otherwise the prop would stay occupied
  // by somebody who is gone.
  if (auto character = avatar->Character; character && character->IsOccupyingProp()) {
    character->ChangeState(std::make_shared<CharacterStateIdle>());
    character->UnoccupyProp();
  }
  DestroyPresentForm(*avatar);
  DestroyParkedForm(*avatar);
  // Comes after both forms are destroyed and also settles the game mode. The entry in Avatars goes
  // last, as the data is needed until then.
  SetFriendOffline(avatarID);
  Avatars.Remove(avatarID);
}

AvatarManager::Characters AvatarManager::AllCharacters() const {
  // Includes the player and hidden characters, but not invisible visitors, who have no Character.
  Characters characters;
  for (auto& [id, avatar] : Avatars) {
    if (avatar->Character) characters.push_back(avatar->Character);
  }
  return characters;
}

AvatarManager::Characters AvatarManager::ShownFriends() const {
  Characters characters;
  for (const Avatar& visitor : OnlineFriends) {
    // Leaves out the player and everyone whose character is missing, inactive or disabled.
    if (visitor->Character && visitor->Character->IsActiveAndEnabled()) characters.push_back(visitor->Character);
  }
  return characters;
}

bool AvatarManager::HasActiveFriends() const { return !ShownFriends().empty(); }

AvatarManager::Avatar AvatarManager::FindNearestFriend() {
  const PlayerCharacter* player = GetPlayerCharacter();
  Avatar nearest;
  // Also the limit of the search: a visitor at a distance of 1000 or more is not found, and the
  // result is then empty.
  float least = 1000;
  for (const Avatar& visitor : OnlineFriends) {
    if (!player || !visitor->Character || !visitor->Character->object->IsActive()) continue;
    float distance = engine::Distance(player->currentPosition, visitor->Character->currentPosition);
    // At equal distances the visitor who comes first in OnlineFriends stays the nearest.
    if (distance >= least) continue;
    least = distance;
    nearest = visitor;
  }
  return nearest;
}

bool AvatarManager::IsGridOccupied(int gridX, int gridY) const {
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  return std::ranges::any_of(Avatars, [&](auto& entry) {
    const auto& character = entry.second->Character;
    // Grid positions indoors and outdoors overlap, so a character counts only if it is on the same
    // side as the player's present scene.
    return character && character->isOutdoor == isOutdoor && character->object->IsActive() &&
           character->CurrentGridPos() == GridPos(gridX, gridY);
  });
}

bool AvatarManager::HasAnybodyStandOn(const engine::SceneObject* object) {
  Characters characters = ShownFriends();
  // May add a null entry if there is no player, which is why the condition below tests each
  // character.
  characters.emplace_back(GetPlayerCharacter());
  return object && std::ranges::any_of(characters, [=](auto& character) {
           return character && GOHelper::DetectBelowObject(character->object) == object;
         });
}

void AvatarManager::ApplyQualitySetting() {
  for (auto& character : AllCharacters()) {
    if (auto* shadow = character->GetComponent<CharacterShadow>()) shadow->InitShadow();
  }
}

void AvatarManager::ApplyLuminance(float pointLightValue, float glowValue) {
  // Indoors both values become 0 whatever the caller passes.
  if (!DataManager::Instance().IsOutdoor()) pointLightValue = glowValue = 0;
  for (auto& character : AllCharacters()) {
    // A hidden character keeps its old values, so it does not follow changes made while it is
    // inactive.
    if (character->object->IsActive()) character->ApplyLuminance(pointLightValue, glowValue);
  }
}

void AvatarManager::ReleaseAllProps(const InstanceID& interiorID) {
  PlayerCharacter* player = GetPlayerCharacter();
  // Compares only the types of the two IDs, not their numbers. The player's release also carries
  // SendSync, unlike that of the visitors below.
  if (player && DataManager::Instance().GetWorldScene().InteriorID.Type() == interiorID.Type()) {
    GetOffAndStop(*player, kMakeWay | ReleasePropOptions::SendSync);
  }
  // An undefined interior stands for the outdoors. With such an ID the visitors outside get off
  // their props and those inside stay.
  bool isOutdoor = interiorID.Type() == IdentifierType::Undefined;
  for (auto& visitor : ShownFriends()) {
    if (visitor && visitor->isOutdoor == isOutdoor) GetOffAndStop(*visitor, kMakeWay);
  }
}

void AvatarManager::ReleaseProp(const InstanceID& propID) {
  Characters characters = ShownFriends();
  // Puts the player first, so the player leaves the prop before any visitor does. The entry may be
  // null and is skipped in the loop.
  characters.emplace(characters.begin(), GetPlayerCharacter());
  for (auto& character : characters) {
    if (!character || !character->occupyingProp) continue;
    // The occupied object may be a part of the prop, so the Identity is looked for further up the
    // hierarchy as well.
    auto* owner = character->occupyingProp->GetComponentInParent<Identity>(true);
    if (owner && owner->ID() == propID) GetOffAndStop(*character, kMakeWay);
  }
}
