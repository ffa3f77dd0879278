#include "game/ui/screens/shop/EAGWayContentWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/services/quests/QuestShortCuts.h"
#include "schema/design/Guide.h"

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
  object->At("Child/Grid/WayTitle0")->SetActive(!(GameManager::EntryMeta && GameManager::EntryMeta->CBT));
}

void EAGWayContentWidget::OnUpdateView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void EAGWayContentWidget::OnClickGoTotalChallenge() {
  ShortCutHelper::DoShortCut(QuestShortCutType::DailyMission, 0);
  Hide();
}

void EAGWayContentWidget::OnClickGoOrderBoard() {
  ShortCutHelper::DoShortCut(QuestShortCutType::BoardOrder, 0);
  Hide();
}

void EAGWayContentWidget::OnClickGoAD() {
  ShortCutHelper::DoShortCut(QuestShortCutType::UI_AD, 0);
  Hide();
}

void EAGWayContentWidget::OnClickGoAquarium() {
  if (!ShortCutHelper::DoShortCut(QuestShortCutType::Aquarium, 0)) {
    ShortCutHelper::DoShortCut(QuestShortCutType::UI_Aquarium, 0);
  }
  Hide();
}
