/*
 * Carries out the last steps of a change of place: it positions the avatar, marks the town as
 * configured and brings the new scene into view. QueueFadeIn() pushes two jobs, first the wait for
 * the townsfolk and then the fade. The functions about the player's character also work while
 * there is none: they return false or do nothing.
 */
#include "game/jobs/town/SceneChange.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/log/EventLogNames.h"
#include "game/data/player/MyAvatarData.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"

void SceneChange::PlaceAvatar(const WarpContext* warp, const InstanceID& interior) {
  MyAvatarData& me = Me();
  const WorldSceneData& here = DataManager::Instance().GetWorldScene();
  // The world scene must already describe the new place when this is compared. Town, land and
  // interior must all match: a warp created on land 2 does not count as a return on land 1 of the
  // same town.
  bool isBack = warp && warp->preScene.TownID == here.TownID && warp->preScene.TownRefID == here.TownRefID &&
                warp->preScene.InteriorID == here.InteriorID;
  if (!isBack) return me.Reposition(false, false, interior, 0, 0, 0);
  me.Position = warp->prePos;
  me.PositionChanged = true;
}

void SceneChange::SetTownConfigured(std::string_view log) {
  EventLogManager::Instance().SetSceneData(EventKeys::SceneEvent, log);
  GameManager::SetTownConfigured();
}

// Waits up to three seconds until the townsfolk are loaded. Otherwise they would be seen without hair for a moment.
static engine::Routine DressPeople() {
  constexpr double kPatience = 3;
  double latest = engine::Clock::UnscaledTime() + kPatience;
  // Unscaled time keeps the limit at three real seconds even if the game's time is slowed or
  // stopped. The yield is the loop's step, so one frame passes even if everybody is loaded at the
  // first look.
  for (bool isWaiting = true; isWaiting && engine::Clock::UnscaledTime() < latest; co_yield nullptr) {
    isWaiting = AsyncLoaderManager::Instance().IsBusy();
    for (const auto& npc : NPCManager::Instance().GetNPCList()) {
      // Inactive townsfolk are not seen, so waiting for them would only delay the fade.
      if (!npc || !npc->object->IsActive()) continue;
      DelayLoaderManager::Instance().LoadImmediately(*npc);
      // One person who is not loaded is enough to go on waiting, and so is a busy loader, whose
      // result from above is kept.
      isWaiting |= !npc->IsLoaded();
    }
  }
}

void SceneChange::QueueFadeIn(Core::Action<> onFinished) {
  JobHelper::Push(DressPeople());
  // If the player has left for another town meanwhile, this arrival does not count.
  auto arrive = [onFinished] {
    if (GameManager::IsTownActive()) onFinished();
  };
  JobHelper::Push([arrive] { SceneHelper::GetSceneTransition()->FadeIn(arrive); });
}

bool SceneChange::IsPlayerRiding() {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  return player && player->onRiding;
}

void SceneChange::NotifySpawn() {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  auto* sync = player ? player->GetComponent<CharacterNetSync>() : nullptr;
  if (sync) sync->NotifySpawn();
}
