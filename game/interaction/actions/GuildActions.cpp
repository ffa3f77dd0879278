/*
 * Handles taps on the guild's objects: its house, board, store, meeting room, activities and the
 * statue. Level and membership are the two conditions that recur, and small helpers answer them so
 * that the board and its buttons agree. The board's two buttons appear only for members of
 * sufficient level, while its Touch() serves the others. The statue takes the longest path: a
 * query to the servers, a walk of the character and then the screen, with a check at each stage
 * that the player has not moved on.
 */
#include "game/interaction/actions/GuildActions.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/guild/contests/ActivityWidget.h"
#include "game/ui/screens/guild/joining/GuildMainWidget.h"
#include "game/ui/screens/guild/stores/AssociationStorageWidget.h"
#include "game/ui/screens/placing/TooltipOutdoorProp.h"
#include "game/ui/screens/town/WorShipStatueWidget.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Activity.h"
#include "schema/design/Level.h"

static int GuildPermitLevel() {
  return BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::Guild);
}

// The permitted level is included: if it is 8, a player of level 8 passes and one of level 7 does
// not.
static bool IsOldEnoughForGuilds() { return Me().Level >= GuildPermitLevel(); }

static bool IsGuildMember() { return Guild().IsJoinAssoiac(); }

// Asks the servers for the guild's details. The answer opens the guild's panel.
static void AskForGuildDetails() {
  if (!IsGuildMember()) return;
  AssoicationData& guild = Guild();
  // Set before the request goes out, so that the answer finds the flag whenever it arrives.
  guild.IsOpenGuildPanel = true;
  NetworkHelper::SendAssociationDetailReq(guild.AssociationId());
}

// Shared by the buttons for entering the guild's land and for its details, so both appear and
// vanish together.
static ActionState GuildButtonState(const InputTarget& target) {
  bool isOffered = target.idType() == IdentifierType::GuildBoard && DataManager::Instance().IsInMyTown() &&
                   IsGuildMember() && IsOldEnoughForGuilds();
  return ActiveIf(isOffered);
}

void GuildHouseActionSelect::Touch(engine::SceneObject* target) {
  constexpr auto kPermit = Kivra::Blueprint::PermitActionType::Guild;
  // The level lock applies only in the player's own town. When it takes hold it replaces the touch
  // effect.
  if (IsInMyTown() && ActionHelper::LockBelowLevel(kPermit, target, target, "FieldProp_GuildHouse")) return;
  ActionHelper::PlayTouchVFX(target);
}

void GuildPuzzleSelect::Touch(engine::SceneObject* target) { ActionHelper::PlayTouchVFX(target); }

void GuildRaceLandingPortActionSelect::Touch(engine::SceneObject* target) { ActionHelper::PlayTouchVFX(target); }

void GuildBoardActionSelect::Touch(engine::SceneObject* target) {
  // The level is tested before membership, so a player below it learns what is missing instead of
  // seeing the screen for joining. A member of sufficient level gets nothing from Touch(), because
  // the two board buttons serve that case.
  if (!IsOldEnoughForGuilds()) {
    ActionHelper::ShowLevelLock(target, GuildPermitLevel(), StringUtil::GetUIString("FieldProp_GuildHouse"));
    ActionHelper::ShakeHeadAt(target);
  } else if (!IsGuildMember()) {
    OpenView(GuildMainWidget::kID);
  }
}

ActionState AllianceActionEnter::UpdateTarget(const InputTarget& target) {
  return Offer(target, GuildButtonState(target));
}

void AllianceActionEnter::Run() {
  // Membership is tested again, since it may have ended after the button was offered.
  if (IsGuildMember()) SceneHelper::LeaveTownToAllianceTown();
}

ActionState AllianceActionMain::UpdateTarget(const InputTarget& target) {
  return Offer(target, GuildButtonState(target));
}

void AllianceActionMain::Run() { AskForGuildDetails(); }

void AllianceWareHouseSelect::Touch(engine::SceneObject* target) {
  ActionHelper::PlayTouchVFX(target);
  AssociationStorageWidget::Open();
}

void AllianceMeetingRoomSelect::Touch(engine::SceneObject* target) {
  ActionHelper::PlayTouchVFX(target);
  AskForGuildDetails();
}

void AllianceActivitySelect::Touch(engine::SceneObject* target) {
  ActionHelper::PlayTouchVFX(target);
  if (IsGuildMember()) ActivityWidget::Open();
}

void WorShipStatueSelect::Touch(engine::SceneObject* target) {
  DataManager& data = DataManager::Instance();
  InstanceID id = context->identity()->ID();
  // Outside the player's own town there is no lookup, so the statue stays null and the tap ends
  // below without any effect.
  auto* building = IsInMyTown() ? data.Buildings.Find(id) : nullptr;
  auto statue = building ? std::dynamic_pointer_cast<WorshipStatueData>(*building) : nullptr;
  if (!statue || !statue->ActivityBuildingRef) return;
  std::int32_t design = statue->ActivityBuildingRef->Id();
  // A design without worship only shows its description, and needs neither a controller nor a
  // request.
  if (statue->ActivityBuildingRef->NoWorship()) {
    ActionHelper::PlayTouchVFX(target);
    return TooltipOutdoorProp::ShowAt(design, target, id.idType);
  }
  if (!BuildingManager::Instance().Ctrls.Find(id)) return;

  // Stored before the request and the walk begin, so the statue's data is already in place when
  // the screen opens.
  data.WorShipStatueSaveData->NowWorShipData = statue;
  UIManager::Instance().DeselectObject();
  SceneHelper::SelectVFX::PlayOnce(target, true);
  // Obtained after the deselection and shared by both callbacks, which use it to find out whether
  // the player has left in the meantime.
  auto isStillHere = UIManager::Instance().StillHere();
  // Runs on arrival. The walk takes time, so the earlier check in the answer does not suffice and
  // is repeated.
  auto open = [=] {
    if (isStillHere()) WorShipStatueWidget::Open();
  };
  // The statue is captured as a Ref instead of the raw pointer and tested before its position is
  // read, because the object may be gone when the answer comes.
  NetworkHelper::SendAvatarWorshipStatueQueryReq(design, [=, place = engine::Ref<engine::SceneObject>(target)] {
    // The player may have touched another object since the request; then the character does not walk to the statue.
    if (!isStillHere() || UIManager::Instance().GetSelectedTarget()) return;
    PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
    if (player && place) player->MoveTo(place->Position(), 3, open, Core::Action<>());
  });
}
