/*
 * Clears the screen for fishing and gives the fishing code access to the player's rod, the pond
 * message and the other players. The functions keep no state of their own: they look up the player
 * and the widgets at each call, so the results should be fetched anew rather than stored.
 */
#include "game/interaction/fishing/FishingScreen.h"

#include "game/characters/PlayerCharacter.h"
#include "game/characters/props/Fishingrod.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/net/requests/PeerRequests.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

void ClearScreenForFishing() {
  WidgetManager::Instance().Hide("Dialog Widget");
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkBottom(true);
  UIManager::Instance().HideSideWidgets(false, false);
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  DialogManager::Instance().ResetRangeEvents();
}

PondFishingrod* PlayersPondRod() {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  return player ? player->pondFishingrod.Get() : nullptr;
}

FloatingPondMessage* ShownPondMessage() {
  auto* message = WidgetManager::Instance().Get<FloatingPondMessage>(FloatingPondMessage::kID);
  // The widget can exist while it is hidden, which counts as no message.
  return message && message->object->IsActive() ? message : nullptr;
}

void TellOthersAtPond(std::string_view characterState, std::int32_t fishRef, std::int32_t fishSize) {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  auto* sync = player ? player->GetComponent<CharacterNetSync>() : nullptr;
  // Without a player, a sync component or multiplayer mode, the call does nothing, so callers need
  // not check first.
  if (sync && GameManager::NetSync.Value() == NetSyncMode::Multi)
    NetworkHelper::P2P::SendPondFishing(sync->GetCurrentSyncID(), characterState, fishRef, fishSize);
}
