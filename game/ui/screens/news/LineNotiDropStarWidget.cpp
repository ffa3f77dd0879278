/*
 * Shows a message with or without an item's picture. Both ways go through BuildCustomizeMessage,
 * which removes the picture of the message before.
 */
#include "game/ui/screens/news/LineNotiDropStarWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/StringUtil.h"
#include "schema/wire/Notice.h"

static const engine::Declares<LineNotiDropStarWidget, PopupBaseTooltip> declaredLineNotiDropStarWidget(
    "LineNotiDropStarWidget", [](auto& type) { type.Field("icon", &LineNotiDropStarWidget::icon); });

void LineNotiDropStarWidget::SetDropStarInfo(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo) {
  // Without info there is nothing to tell, so a notice that is already open is closed.
  if (!dropStarInfo) return Hide();
  std::string count = std::to_string(dropStarInfo->ItemCount());
  BuildCustomizeMessage(StringUtil::GetUIString(dropStarInfo->LanKey(), dropStarInfo->NickName(), count),
                        kUsualSeconds);
  // The picture must be set after BuildCustomizeMessage, which would otherwise clear it again.
  icon->texture = ResourceHelper::GetStuffIconTextureById(dropStarInfo->ItemId());
}

void LineNotiDropStarWidget::BuildCustomizeMessage(std::string message, float seconds) {
  icon->texture = nullptr;
  Tell(message, InSteps(seconds));
}
