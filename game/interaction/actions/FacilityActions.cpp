/*
 * Decides what a tap on a landmark or a facility does. UpdateTarget() accepts a target by its
 * identifier type alone, and the finer distinctions wait until Run(), which reads the data afresh:
 * whose town it is, whether construction is over and whether a request holds the lock. Each Run()
 * ends in a screen, a bubble, a message or merely the touch effect.
 */
#include "game/interaction/actions/FacilityActions.h"

#include "game/data/DataManager.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/services/SoundManager.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/facility/FacilityWidget.h"
#include "game/ui/screens/ladder/LadderSettingWidget.h"
#include "game/ui/screens/ladder/LadderWidget.h"
#include "game/ui/screens/lands/LandmarkWidget.h"
#include "game/ui/screens/placing/TooltipOutdoorProp.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/LandmarkController.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Building.h"
#include "schema/design/Quest.h"
#include "schema/wire/Facility.h"
#include "schema/wire/LadderGame.h"

ActionState LandmarkActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Landmark));
}

// The touch effect comes before the checks, so the tap gets an answer even when the landmark has
// no data to show.
void LandmarkActionSelect::Run() {
  ActionHelper::PlayTouchVFX(context->target());
  auto landmark = BuildingManager::Instance().FindLandmark();
  auto design = landmark ? landmark->Data->LandmarkRef : nullptr;
  if (!design) return;

  DataManager& data = DataManager::Instance();
  // A dummy landmark never gets as far as the game below: a visitor, or an owner whose landmark is
  // locked, sees nothing but the touch effect.
  if (design->Dummy()) {
    // Does not open the screen while a payment waits for its answer, because it would sell the same materials again.
    if (data.IsInMyTown() && !landmark->Data->IsLocked())
      UIManager::Instance().ChangeToGUIView(LandmarkWidget::kID, GUIViewOption::Default);
    return;
  }
  if (design->Game() != Kivra::Blueprint::LandmarkGameType::Ladder) return;

  const auto& game = data.Town->LadderGame;
  // A default DateTime means that no opening time is set. A game that is not Opened but has such a
  // time still leads to LadderWidget; without one, the owner gets the settings and a visitor the
  // message.
  if (game &&
      (game->GameState.Value() == Kivra::LadderGameState::Opened || game->CanOpenAt.Value() != engine::DateTime())) {
    LadderWidget::Open();
  } else if (data.IsInMyTown()) {
    LadderSettingWidget::Open();
  } else {
    WidgetManager::Instance().Alert(AlertMessageType::Guidance, "ladder_alert_not_opened");
  }
}

ActionState FacilityActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Facility));
}

void FacilityActionSelect::Run() {
  engine::Ref<engine::SceneObject> target = context->target();
  // The identity is needed as well as the object, because its number is the key for finding the
  // facility.
  if (!target || !context->identity()) return;
  if (!DataManager::Instance().IsInMyTown()) return ActionHelper::PlayTouchVFX(target.Get());
  auto facility = GetOrNull(DataManager::Instance().Facilities, context->identity()->ID().No());
  if (!facility) return;

  if (facility->FacilityState == Kivra::FacilityState::Normal) {
    ActionHelper::PlayTouchVFX(target.Get());
    TooltipOutdoorProp::ShowAt(facility->FacilityRef->ID(), target.Get(), IdentifierType::Facility);
    QuestManager::Instance().SendFacilityMainQuestAction(facility->FacilityID, facility->FacilityRef->ID(),
                                                         Kivra::Blueprint::MainQuestActionType::FacilityAction);
  } else if (facility->BuildAt >= ServerNow()) {
    // The bubble also covers the exact end: with BuildAt at 12:00:00 it still shows at 12:00:00,
    // and the screen can open only after that. This test precedes the lock, so a locked facility
    // still shows its remaining time.
    ActionHelper::ShowConstructionBubble(target.Get(), facility->BuildAt);
  } else if (facility->IsLocked()) {
    UIManager::Instance().DeselectObject();  // the facility's screen would sell the same materials again
  } else {
    SceneHelper::SelectVFX::Play(target.Get());
    SoundManager::Instance().PlayGameObject(-1, "3D-Construction-Select", 0.8f, false, target.Get());
    // The lambda captures copies of target and facility, so it does not depend on the local
    // variables of Run().
    UIManager::Instance().ChangeToGUIView<FacilityWidget>([=](FacilityWidget& view) {
      view.target = target;
      view.facilityData = facility;
    });
    ActionHelper::PlayTouchVFX(target.Get());
  }
}
