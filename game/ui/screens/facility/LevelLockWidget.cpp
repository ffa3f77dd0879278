/*
 * Writes one of three messages into a popup: two that name a level and a thing, and one that says
 * it is coming soon. Both level messages pass through SetLevelLimit and differ in the string they
 * look up.
 */
#include "game/ui/screens/facility/LevelLockWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<LevelLockWidget, PopupBaseType0> declaredLevelLockWidget(
    "LevelLockWidget", [](auto& type) { type.Operation("OnNavigateBack", &LevelLockWidget::OnNavigateBack); });

void LevelLockWidget::Awake() { SetupViewTransform(object->Find("Child")); }

void LevelLockWidget::Write(std::string_view path, std::string_view text) {
  // Paths start at the widget's own object, not at the view below it, which is why callers include
  // "Child/".
  object->At<engine::Label>(path)->text = std::string(text);
}

void LevelLockWidget::SetLevelLimit(std::string_view stringID, int levelLimit, std::string_view name) {
  Write("Child/Top/Text", StringUtil::GetUIString(stringID, std::to_string(levelLimit)));
  Write("Child/Bottom/Name", name);
  // SetComingSoon hides this part, so it has to be shown again if the same widget displays a level
  // afterwards.
  object->At("Child/Bottom")->SetActive(true);
}

void LevelLockWidget::SetUseLevelLimit(int levelLimit, std::string_view name) {
  SetLevelLimit("LevLockAvailable", levelLimit, name);
}

void LevelLockWidget::SetExpandLevelLimit(int levelLimit, std::string_view name) {
  SetLevelLimit("LevLockExpand", levelLimit, name);
}

void LevelLockWidget::SetComingSoon() {
  Write("Child/Top/Text", StringUtil::GetUIString("Coming_Soon"));
  object->At("Child/Bottom")->SetActive(false);
}

void LevelLockWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(false); }
