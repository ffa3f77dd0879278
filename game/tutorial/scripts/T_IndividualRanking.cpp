/*
 * Shows the player around a running delivery contest: a talk with the NPC, the ranking screen with
 * its tabs, then the delivery screen that opens at the NPC. The contest can end at any moment and
 * screens can close by themselves, so icons, tabs and buttons are looked up again at each step.
 * canOpenDeliverWidget is true only while ShowDelivery() runs, which keeps the deliveries shut
 * during the earlier steps. If no contest is running, Play() logs that and closes the lesson
 * without showing anything.
 */
#include "game/tutorial/scripts/T_IndividualRanking.h"

#include "engine/widgets/controls/Button.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/Debug.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/ui/screens/ranking/DeliverWidget.h"
#include "game/ui/screens/ranking/HeaderView.h"
#include "game/ui/screens/ranking/IndividualRankingMatchWidget.h"
#include "game/ui/screens/ranking/UIIndividualRankingIcon.h"
#include "game/ui/screens/shared/UITabView.h"
#include "schema/wire/Tutorial.h"

#include <algorithm>

namespace {

constexpr std::string_view kMatch = IndividualRankingMatchWidget::kID, kDelivery = DeliverWidget::kID;

// Returns the HUD's icon of the delivery contest, or nullptr if the icon is not visible.
engine::SceneObject* FindMatchIcon() {
  MainHUDWidget* hud = MainHUDWidget::Find();
  auto* icon = hud ? hud->GetTopMenu()->GetUIIndividualRankingIcon() : nullptr;
  return icon && icon->object->IsActive() ? icon->object : nullptr;
}

// The place is an index that starts at 0 and must exist in the tab list, because at() throws
// beyond its end. The result is nullptr while the screen does not exist.
land::UITabButton* FindTab(std::size_t place) {
  auto* screen = WidgetManager::Instance().Get<IndividualRankingMatchWidget>();
  return screen ? screen->GetPresenter()->GetUITabView()->GetUITabContentList().at(place).uiTabButton.Get() : nullptr;
}

}  // namespace

bool T_IndividualRanking::IsCanPlay() const {
  if (!Lesson::IsCanPlay() || !ResourceHelper::IsFullAssetsLoaded() || !DataManager::Instance().IsOutdoor())
    return false;
  const MyAvatarData& me = Me();
  // The player's progress must have reached the lesson before this one: with a reference of 4101
  // this returns false, with 4102 it goes on.
  if (!me.Tutorial || me.Tutorial->TutorialRef() < PREV_TUTORIAL_REF_ID) return false;
  auto known = std::ranges::find(me.TutorialList, THIS_TUTORIAL_REF_ID, &Kivra::Tutorial::TutorialRef);
  // A player who has not begun the lesson gets it only during a contest. One who has begun it may
  // resume until it is closed, even after the contest, so that Play() can close it.
  return known == me.TutorialList.end() ? CheckRankingOnGoing() : (*known)->State() != Kivra::TutorialState::Closed;
}

engine::Routine T_IndividualRanking::Play() {
  if (CheckRankingOnGoing()) {
    co_yield WaitUntilIdle();  // the player may still be on the ferry
    Agent collector = Take(NpcRefID_Deliver);
    Place(*collector, NPC_POS);
    if (collector->character) Camera().SetLookAtTarget(collector->character->object);
    co_yield Talk(collector, "ir01_meet");
    co_yield ShowMatch();
    co_yield ShowDelivery(collector);
    co_yield Talk(collector, "ir02_meet");
  } else {
    LCon::LogError("IndividualRanking tutorial skipped: not within event time.");
  }
  co_yield Close(THIS_TUTORIAL_REF_ID);
}

engine::Routine T_IndividualRanking::ShowMatch() {
  co_yield BackToTown();
  {
    // The block frees the touch target before the tabs are shown. Otherwise touches would stay
    // bound to the icon in the HUD.
    Undo freeTown([] { UIManager::Instance().ClearExclusiveTouchTarget(); });
    auto point = [] {
      UIManager& ui = UIManager::Instance();
      // In UIStateNormal the HUD shows all its icons. A screen that comes up by itself hides them again.
      if (ui.GetCurrentState() == UIState::Tutorial) ui.ChangeState(std::make_shared<UIStateNormal>());
      SceneObject* icon = FindMatchIcon();
      if (!icon) return;
      ui.SetExclusiveTouchTarget(icon);
      Gate(*icon);
    };
    // The end of the contest also ends this step, as the player might otherwise be kept waiting
    // for an icon that is gone.
    co_yield Guide(point, [] { return IsShown(kMatch) || !CheckRankingOnGoing(); });
  }
  // Goes through the tabs at index 1, 2 and 3. The tab at index 0 is not asked for.
  for (std::size_t place = 1; place <= 3; place++) {
    // FindTab() is dereferenced only once the screen is expanded. The lambda copies the place, so
    // it does not depend on the loop's variable.
    auto findTab = [place] { return IsExpanded(kMatch) ? FindTab(place)->object : nullptr; };
    co_yield Touch(std::string(kMatch), findTab, [place] { return FindTab(place) && FindTab(place)->IsOn.Value(); });
  }
  auto findClose = []() -> SceneObject* {
    auto* screen = WidgetManager::Instance().Get<IndividualRankingMatchWidget>();
    return screen && screen->IsExpanded() ? screen->GetPresenter()->GetHeaderView()->GetCloseButton()->object : nullptr;
  };
  // The condition is never true, so it is left to Touch() to end this step.
  co_yield Touch(std::string(kMatch), findClose, [] { return false; });
  CutsceneUITrigger::ClearExclusiveTouchTarget(true);
}

engine::Routine T_IndividualRanking::ShowDelivery(Agent collector) {
  // The flag must be set before the player is led to the NPC, because it is asked for when the
  // deliveries are to be opened. Undo resets it however the routine ends.
  canOpenDeliverWidget = true;
  Undo forbid([this] { canOpenDeliverWidget = false; });
  // The NPC leaves when the delivery contest is over. A player who is late only gets a message.
  auto find = [collector] { return collector->character ? collector->character->object : nullptr; };
  // Without the tests for the message and for the missing NPC, a late player would be led on
  // without an end.
  co_yield LeadTo(find, [=] { return IsShown(kDelivery) || IsShown(MessageWidget::kID) || !find(); });
  auto findClose = []() -> SceneObject* {
    auto* screen = WidgetManager::Instance().Get<DeliverWidget>();
    return screen && screen->IsExpanded() ? screen->GetDeliverPresenter()->GetHeaderView()->GetCloseButton()->object
                                          : nullptr;
  };
  co_yield Touch(std::string(kDelivery), findClose, [] { return false; });
  CutsceneUITrigger::ClearExclusiveTouchTarget(true);
  co_yield WaitUntilFree();
}

static const TutorialScripts::Declares<T_IndividualRanking> declaredT_IndividualRanking("T_IndividualRanking");
