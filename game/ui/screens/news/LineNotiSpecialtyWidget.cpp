/*
 * Puts the player's name and the speciality's translated name into one sentence and shows it for
 * the usual time. If the speciality has no row, its name is left empty.
 */
#include "game/ui/screens/news/LineNotiSpecialtyWidget.h"

#include "engine/scene/Declare.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "schema/text/World.h"

static const engine::Declares<LineNotiSpecialtyWidget, PopupBaseTooltip> declaredLineNotiSpecialtyWidget(
    "LineNotiSpecialtyWidget");

void LineNotiSpecialtyWidget::SetNotiInfo(std::string_view nickname, std::int32_t itemRef) {
  Tell(StringUtil::GetUIString("Line_Noti_Item_Msg", std::string(nickname),
                               NameInNotice(Designs().L10N.Specialty, itemRef)));
}
