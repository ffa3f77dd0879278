/*
 * Builds the sentence about a gift of roses and chooses its time by the number given. A ticket
 * without a row in the text table leaves its name empty, but the message still appears.
 */
#include "game/ui/screens/news/LineNotiPosyWidget.h"

#include "engine/scene/Declare.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "schema/text/Item.h"

static const engine::Declares<LineNotiPosyWidget, PopupBaseTooltip> declaredLineNotiPosyWidget("LineNotiPosyWidget");

void LineNotiPosyWidget::SetPosyInfo(std::string_view sender, std::string_view receiver, std::int32_t ticketRef,
                                     std::int32_t newCount) {
  constexpr std::int32_t kManyRoses = 100;
  constexpr float kLong = 15;
  count = newCount;
  std::string ticket = NameInNotice(Designs().L10N.Ticket, ticketRef);
  // With 99 roses the message stays for InSteps(5), about 4.8 seconds. From 100 on it stays for
  // InSteps(15), about 14.7 seconds.
  Tell(StringUtil::GetUIString("Line_Noti_Posy_Msg", std::string(sender), std::string(receiver), ticket,
                               std::to_string(count)),
       InSteps(count >= kManyRoses ? kLong : kUsualSeconds));
}
