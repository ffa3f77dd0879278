/*
 * Shows buttons that each lead to a place where coins can be earned. Every such button goes
 * through Go, which differs only in the list of shortcuts it is given, so the order of hiding,
 * resetting the UI and jumping is kept in one place.
 */
#include "game/ui/screens/shop/EAGWayContentWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/services/quests/QuestShortCuts.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Guide.h"

#include <algorithm>

using Kivra::Blueprint::QuestShortCutType;

static const engine::Declares<EAGWayContentWidget, PopupBaseType1> declaredEAGWayContentWidget(
    "EAGWayContentWidget", [](auto& type) {
      type.Operation("OnClickGoTotalChallenge", &EAGWayContentWidget::OnClickGoTotalChallenge);
      type.Operation("OnClickGoOrderBoard", &EAGWayContentWidget::OnClickGoOrderBoard);
      type.Operation("OnClickGoAD", &EAGWayContentWidget::OnClickGoAD);
      type.Operation("OnClickGoAquarium", &EAGWayContentWidget::OnClickGoAquarium);
      type.Operation("OnClickClose", &EAGWayContentWidget::OnClickClose);
    });

void EAGWayContentWidget::Start() {
  SetupViewTransform(object->Find("Child"));
  // The title is hidden only if EntryMeta exists and has CBT set; without EntryMeta it is shown.
  object->At("Child/Grid/WayTitle0")->SetActive(!(GameManager::EntryMeta && GameManager::EntryMeta->CBT));
}

void EAGWayContentWidget::OnUpdateView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

// Closes the screen and takes the player to the first of these places that can be reached.
static void Go(EAGWayContentWidget& ways, std::initializer_list<QuestShortCutType> toTry) {
  // Taps that arrive while the screen is opening or closing are ignored.
  if (!ways.IsExpanded()) return;
  ways.Hide();
  UIManager::Instance().ChangeToBasicState();  // otherwise the screen that needed the coins would cover the place
  // any_of serves as a loop that stops at the first shortcut that returns true. If none does, the
  // player is left in the basic state with this screen closed.
  std::ranges::any_of(toTry, [](auto way) { return ShortCutHelper::DoShortCut(way, 0); });
}

void EAGWayContentWidget::OnClickGoTotalChallenge() { Go(*this, {QuestShortCutType::DailyMission}); }
void EAGWayContentWidget::OnClickGoOrderBoard() { Go(*this, {QuestShortCutType::BoardOrder}); }
void EAGWayContentWidget::OnClickGoAD() { Go(*this, {QuestShortCutType::UI_AD}); }
void EAGWayContentWidget::OnClickGoAquarium() {
  // UI_Aquarium is tried only if Aquarium returns false, so the order matters.
  Go(*this, {QuestShortCutType::Aquarium, QuestShortCutType::UI_Aquarium});
}
