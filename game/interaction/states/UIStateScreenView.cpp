/*
 * Gives the screen states a shared background and reports to other players when a screen opens or
 * closes. Derived states raise the background, announce the opening, and undo both when they
 * leave. Opening also drops the selected object and resets the dialogs' range events.
 */
#include "game/interaction/states/UIStateScreenView.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/net/requests/PeerRequests.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/backscreens/Backscreen.h"

namespace {

constexpr std::string_view kViewBackscreen = "Backscreen";

// The sound plays in every mode, but the message goes out only in Multi mode and if the character
// has a CharacterNetSync. The others receive GUIView or Idle, whichever derived state is running.
void AnnounceView(UIState state) {
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  if (GameManager::NetSync.Value() != NetSyncMode::Multi) return;
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  auto* sync = player ? player->GetComponent<CharacterNetSync>() : nullptr;
  if (sync) NetworkHelper::P2P::SendUpdateUIState(sync->NextSyncID(), state);
}

}  // namespace

void UIStateScreenView::ShowBackscreen(bool closesOnTouch, bool dimBackground) {
  WidgetManager& widgets = WidgetManager::Instance();
  // The backscreen is created on first use and found again later.
  if (!widgets.Find(kViewBackscreen)) widgets.Create(kViewBackscreen, kViewBackscreen);
  auto* backscreen = widgets.Get<Backscreen>(kViewBackscreen);
  if (!backscreen) return;
  auto onTouch = closesOnTouch ? WhileCurrent([] { UIManager::Instance().ChangeToBasicState(); }) : nullptr;
  backscreen->Raise({nullptr, onTouch, dimBackground});
}

void UIStateScreenView::HideBackscreen() {
  if (auto* backscreen = WidgetManager::Instance().Get<Backscreen>(kViewBackscreen)) backscreen->Lower(nullptr);
}

void UIStateScreenView::AnnounceOpened() {
  UIManager::Instance().DeselectObject();
  DialogManager::Instance().ResetRangeEvents();
  AnnounceView(UIState::GUIView);
}

void UIStateScreenView::AnnounceClosed() { AnnounceView(UIState::Idle); }
