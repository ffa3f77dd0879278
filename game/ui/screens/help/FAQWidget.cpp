#include "game/ui/screens/help/FAQWidget.h"

#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"

void FAQWidget::Open(std::int32_t group) {
  if (WidgetManager::Instance().IsActive(kID)) return;
  UIManager::Instance().ChangeToGUIView<FAQWidget>(kID, GUIViewOption::Default,
                                                   [group](FAQWidget& help) { help.faqGroupID = group; });
}
