/*
 * Frees the character from its prop, clears the screen and starts the journey. A land in the
 * current town needs only SwitchTown; another town, or any alliance visit, goes through
 * VisitAnotherTown with a new sign-in context.
 */
#include "game/interaction/states/UIStateTownLeave.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/core/SceneTransitions.h"
#include "game/core/start/GameFlow.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LayerDef.h"
#include "game/net/signin/AuthCtxVisitTown.h"

void UIStateTownLeave::Enter() {
  UIStateBase::Enter();
  if (engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter()) {
    auto stop = [player] {
      if (player) player->StopPathMove(false);
    };
    player->ReleasePropAndDoAction(player->object->Position(), stop, ReleasePropOptions::MandatoryRelease);
  }
  ClearScreen();
  DataManager& data = DataManager::Instance();
  if (!isAlliance_ && data.Town->ID == visitTownID_) return SceneHelper::SwitchTown(activeTownRefID_, nullptr);
  // An alliance visit passes land -1 and the association's ID. Any other visit passes its own land
  // and alliance 0.
  std::int32_t land = isAlliance_ ? -1 : activeTownRefID_;
  std::int32_t alliance = isAlliance_ ? data.AssoicationData->AssociationId() : 0;
  GameFlow::VisitAnotherTown(
      std::make_shared<AuthCtxVisitTown>(visitTownID_, land, tryVisitHouse_, alliance, warpCtx_));
}

// An empty mask keeps touches from hitting anything during the departure.
std::uint32_t UIStateTownLeave::GetTouchLayerMask() const { return LayerDef::maskForNone; }
