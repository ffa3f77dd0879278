/*
 * Puts the web address from the entry data into the popup's text and opens the same address when
 * the player presses the button. Both read GameManager::EntryMeta at that moment, so it must be
 * set before the popup is shown.
 */
#include "game/ui/screens/missions/StarMissionTipWidget.h"

#include "engine/platform/device/Window.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/text/StringUtil.h"

static const engine::Declares<StarMissionTipWidget, PopupBaseType1> declaredStarMissionTipWidget(
    "StarMissionTipWidget", [](auto& type) {
      type.Operation("OnClickGo", &StarMissionTipWidget::OnClickGo);
      type.Operation("OnClickClose", &StarMissionTipWidget::OnClickClose);
      // Navigating back does the same as the close button.
      type.Operation("OnNavigateBack", &StarMissionTipWidget::OnClickClose);
    });

void StarMissionTipWidget::Start() { SetupViewTransform(object->At("Child")); }

void StarMissionTipWidget::OnUpdateView() {
  viewTransform->At<engine::Label>("Label")->text =
      StringUtil::GetUIString("Lottery_System_01", GameManager::EntryMeta->OrvUrl);
}

void StarMissionTipWidget::OnClickGo() { engine::Window::OpenPage(GameManager::EntryMeta->OrvUrl); }
