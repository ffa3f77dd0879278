/*
 * Puts a panel with one caught fish on the screen for as long as the state lasts. The ref, grade
 * and size come from the constructor's caller or from the first keepnet entry, and entering the
 * state copies them into the widget.
 */
#include "game/interaction/fishing/UIStateFishingResult.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/interaction/fishing/FishingScreen.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fishing/FishingResultWidget.h"
#include "schema/wire/Fish.h"

std::shared_ptr<UIStateFishingResult> UIStateFishingResult::OfKeepnet() {
  const auto& net = Me().Keepnet;
  // An empty keepnet gives zeros for all three values, because net[0] must not be read then.
  if (net.empty()) return std::make_shared<UIStateFishingResult>(0, 0, 0);
  return std::make_shared<UIStateFishingResult>(net[0]->FishRef(), net[0]->FishGrade(), net[0]->FishSize());
}

void UIStateFishingResult::Enter() {
  UIStateBase::Enter();
  ClearScreenForFishing();
  WidgetManager::Instance().Show<FishingResultWidget>([this](FishingResultWidget* result) {
    result->fishRefID = fishRefID;
    result->fishGrade = fishGrade;
    result->fishSize = fishSize;
    result->SetDirtyView();
  });
}

void UIStateFishingResult::Leave() {
  UIStateBase::Leave();
  WidgetManager::Instance().Hide(FishingResultWidget::kID);
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
}
