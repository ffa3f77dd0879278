/*
 * Carries out everything that follows a new level, in a fixed order. The job first waits until the
 * player has closed the level-up screen, then sends the world event and refreshes the data of the
 * player's own town. After that it opens the actions that a table lists for this level, lets the
 * character celebrate and starts the next tutorial. Much can happen during the waits, so the last
 * two steps check again that the player is still at this level.
 */
#include "game/jobs/UIJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/states/ActionStates.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/PropManageData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/LoginJobs.h"
#include "game/jobs/MissionJobs.h"
#include "game/jobs/field/LetterJobs.h"
#include "game/jobs/games/PondFishingJobs.h"
#include "game/net/requests/BoardOrderRequests.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/quests/LevelUpWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "schema/design/Level.h"

#include <algorithm>
#include <functional>
#include <memory>

using Permit = Kivra::Blueprint::PermitActionType;

namespace {

constexpr double kRejoicing = 2;

// Actions that are permitted from some level on, and what to do when the player reaches that level.
constexpr struct {
  Permit action;
  // This is a plain function pointer, so the functions in the table cannot capture anything. They
  // look up what they need at the moment they are called.
  void (*open)();
} kUnlocked[] = {
    {Permit::Bridge,
     [] {
       if (Ground* ground = GameManager::Scene->GetGround()) ground->UpdateBridge();
     }},
    {Permit::PondFishing, [] { JobHelper::Push(Jobs::ApplyPondFishingActionCue()); }},
    {Permit::DwellerInvitation, [] { HudNews::View = true; }},
    {Permit::AdLetter,
     [] {
       bool isReady = DataManager::Instance().IsInMyTown() && RewardAds::Find() && RewardAds::Find()->IsReadyLetterAd();
       if (isReady) JobHelper::Push(Jobs::PlaceAdvertLetter());
     }},
    {Permit::BoardOrder,
     [] {
       auto board = Me().BoardOrder;
       // The request is sent only if TryLock() succeeds, so none goes out while the board is
       // locked already.
       if (board && board->TryLock()) NetworkHelper::SendBoardOrderOpen()->Unlock(board);
     }},
    {Permit::LuckyShop, [] { QuestManager::Instance().isUpdated = true; }},
    {Permit::MissionCenter, [] { JobHelper::Push(Jobs::DailyMissionAddJob()); }},
    {Permit::IndividualRanking, [] { JobHelper::Push(Jobs::IndividualRankingJob()); }},
};

// Returns the player's character if it can celebrate this level. nullptr while something else goes on, or if the player
// has reached a higher level since.
CharacterBase* FindRejoicingPlayer(std::int32_t level) {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player || !player->object->IsActive() || player->IsOccupyingProp()) return nullptr;
  if (UIManager::Instance().HasTutorial() || Me().Level != level) return nullptr;
  E_CHARACTER_STATE state = player->GetCurrentCharacterState();
  // LevelUp() replaces the character's state, which would break off a ride on the train or the
  // getting off.
  bool isTravelling = state == E_CHARACTER_STATE::TRAIN_RUN || state == E_CHARACTER_STATE::TRAIN_GET_OFF;
  return isTravelling ? nullptr : player;
}

// Shows the screen for a new level until the player has closed it. A dialogue or a change of places closes every
// screen, so it may have to be shown again.
engine::Routine Celebrate(std::function<void(LevelUpWidget&)> fill) {
  UIManager& ui = UIManager::Instance();
  // The flags are shared because the two functions below are handed to the interface and may be
  // called after this routine has moved on. isShown begins as true only to enter the loop.
  auto isShown = std::make_shared<bool>(true), isAnswered = std::make_shared<bool>(false);
  while (*isShown && !*isAnswered) {
    // This screen would not open while the one for the previous level is still closing.
    while (WidgetManager::Instance().IsActive(LevelUpWidget::kID) && ui.IsBasicState()) co_yield nullptr;
    *isShown = false;
    // The screen's own function sets isShown again. If the screen does not open, isShown stays
    // false and the loop ends instead of trying forever. If it opens but is closed by something
    // other than the player, isShown is true and isAnswered false, so it is shown once more.
    ui.ChangeToGUIView<LevelUpWidget>([=](LevelUpWidget& widget) {
      fill(widget);
      widget.closeHandler = [isAnswered] { *isAnswered = true; };
      *isShown = true;
    });
    while (!ui.IsFreeUIState()) co_yield nullptr;
  }
}

}  // namespace

engine::Routine UIJobs::LevelUp(std::int32_t level, std::int32_t coin, std::int32_t crystal, std::int32_t heart,
                                Acquired acquiredItems, Acquired acquiredArtifacts, Acquired acquiredTickets) {
  DataManager& data = DataManager::Instance();
  // The function may run several times and some frames later, so it holds its own copies of the
  // rewards.
  co_yield Celebrate([=](LevelUpWidget& widget) {
    widget.viewType = LevelUpWidget::VIEW_TYPE::LEVEL_UP;
    widget.level = level;
    widget.rewardCrystal = crystal;
    widget.rewardCoin = coin;
    widget.rewardHeart = heart;
    // The screen may be filled more than once, and without this the rewards could be listed twice.
    widget.rewardItems.clear();
    for (const Acquired& acquired : {acquiredItems, acquiredArtifacts, acquiredTickets}) {
      widget.rewardItems.insert(widget.rewardItems.end(), acquired.begin(), acquired.end());
    }
  });

  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::PLAYER_LEVEL_UP, {static_cast<std::int16_t>(level)});
  if (data.IsInMyTown()) {
    data.PropInfo->RefreshDataList();
    if (Me().EventData) Me().EventData->ResetEventData();
  }
  for (auto& unlocked : kUnlocked) {
    // The levels must be equal, so an action permitted from level 12 opens at 12 and not again at
    // 13. This relies on LevelUp() running for each level: one that is left out does not open its
    // actions later.
    if (BlueprintStorage::Instance().GetActionPermitLevel(unlocked.action) == level) unlocked.open();
  }
  // The character is looked up only after the screen has closed, as it may have changed in the
  // meantime. The pointer is not used again after the wait.
  if (CharacterBase* player = FindRejoicingPlayer(level)) {
    player->ChangeState(std::make_shared<CharacterStateLevelUp>());
    co_yield engine::WaitForSeconds(kRejoicing);
  }
  // The level may have risen during the celebration. This run then starts no tutorial.
  if (data.MyAvatar && data.MyAvatar->Level == level) CutsceneManager::Instance().StartNextTutorial();
}
