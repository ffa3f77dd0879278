/*
 * Plays the opening of a treasure box as a state that lasts as long as its box object. Enter()
 * spawns the box and passes it the payload, Update() returns to the basic state once the box is
 * gone, and Leave() gives out the rewards before it destroys a box that still exists.
 */
#include "game/interaction/states/UIStateTreasureBox.h"

#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/boxes/TreasureBox.h"

UIStateTreasureBox::UIStateTreasureBox(std::shared_ptr<Kivra::TreasureBoxNewCollectAck> payload)
    : UIStateScreenView(UIState::Cinematic), payload(std::move(payload)) {}

void UIStateTreasureBox::Enter() {
  UIStateBase::Enter();
  ShowBackscreen(false, true);
  UIManager::Instance().HideSideWidgets(false, false);
  if (engine::SceneObject* made = WidgetManager::Instance().Spawn("TreasureBox")) {
    treasureBox = made->GetComponent<TreasureBox>();
  }
  // Without a box the payload is handed over at once, and the next Update() ends the state.
  if (!treasureBox) return TreasureBox::HandOver(*payload, {});
  treasureBox->SetRewards(payload);
}

void UIStateTreasureBox::Update() {
  if (!treasureBox) UIManager::Instance().ChangeToBasicState();
}

void UIStateTreasureBox::Leave() {
  HideBackscreen();
  if (treasureBox) {
    treasureBox->GiveRewards();  // also if the opening was interrupted
    treasureBox->object->Destroy();
  }
  UIStateBase::Leave();
}
