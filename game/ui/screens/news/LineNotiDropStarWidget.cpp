#include "game/ui/screens/news/LineNotiDropStarWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Notice.h"

static const engine::Declares<LineNotiDropStarWidget, PopupBaseTooltip> declaredLineNotiDropStarWidget(
    "LineNotiDropStarWidget", [](auto& type) {
      type.Field("msgLabel", &LineNotiDropStarWidget::msgLabel);
      type.Field("icon", &LineNotiDropStarWidget::icon);
    });

void LineNotiDropStarWidget::Start() { SetupViewTransform(object->At("Child")); }

void LineNotiDropStarWidget::SetDropStarInfo(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo) {
  if (!dropStarInfo) return Hide();
  std::string count = std::to_string(dropStarInfo->ItemCount());
  BuildCustomizeMessage(StringUtil::GetUIString(dropStarInfo->LanKey(), dropStarInfo->NickName(), count), 5);
  icon->texture = ResourceHelper::GetStuffIconTextureById(dropStarInfo->ItemId());
}

void LineNotiDropStarWidget::BuildCustomizeMessage(std::string message, float seconds) {
  StopAllRoutines();
  msgLabel->text = std::move(message);
  icon->texture = nullptr;
  StartRoutine(Stay(seconds));
}

engine::Routine LineNotiDropStarWidget::Stay(float seconds) {
  constexpr float kStep = 0.3f;
  for (float passed = kStep; passed < seconds; passed += kStep) {
    // A megaphone is heard first.
    WidgetManager& widgets = WidgetManager::Instance();
    bool isCovered = widgets.IsActive("Line Special Noti Chat Widget") || widgets.IsActive("Line Noti Chat Widget");
    object->At<engine::Panel>("Child")->SetAlpha(isCovered ? 0 : 1);
    co_yield engine::WaitForSeconds(kStep);
  }
  Hide();
}
