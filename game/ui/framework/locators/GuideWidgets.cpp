/*
 * Fills the tutorial guide with localized texts chosen by the name of a step, and lets the level
 * guide close from its button or by navigating back.
 */
#include "game/ui/framework/locators/GuideWidgets.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/components/content/TLocalizedString.h"

static const engine::Declares<TutorialGuideWidget, WidgetBaseEx> tutorialGuide("TutorialGuideWidget");
static const engine::Declares<LevelGuideWidget, WidgetBaseEx> levelGuide("LevelGuideWidget", [](auto& type) {
  type.Operation("OnClickClose", &LevelGuideWidget::OnClickClose);
  type.Operation("OnNavigateBack", &LevelGuideWidget::OnClickClose);
});

void TutorialGuideWidget::Start() { SetupViewTransform(object->Find("Child")); }

void TutorialGuideWidget::SetTutorialPhase(std::string_view phaseStr) {
  if (phaseStr.empty()) return;
  auto mark = phaseStr.find('_');
  // "Step_Fishing" gives the key "Tutorial_Fishing", but "Fishing_" stays whole and gives
  // "Tutorial_Fishing_".
  if (mark != std::string_view::npos && mark + 1 < phaseStr.size()) phaseStr.remove_prefix(mark + 1);
  std::string key = "Tutorial_" + std::string(phaseStr);
  for (auto& [part, ending] : {std::pair("Child/Label", ""), std::pair("Child/Title", "_Title")}) {
    auto* text = object->At<TLocalizedString>(part);
    // The title's key is the label's key with "_Title" added. The ID has to be set before
    // UpdateString, which refreshes the text.
    text->stringID = key + ending;
    text->UpdateString();
  }
}

void LevelGuideWidget::Start() { SetupViewTransform(object->Find("Child")); }
