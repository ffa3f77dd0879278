#include "game/ui/screens/news/LineNotice.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/news/LineNotiChatWidget.h"
#include "game/ui/screens/news/LineSpecialNotiChatWidget.h"

void LineNotice::Start() { SetupViewTransform(object->At("Child")); }

void LineNotice::Tell(const std::string& text, float seconds, Manners manners) {
  StopAllRoutines();
  object->At<engine::Label>("Child/Msg")->text = text;
  StartRoutine(manners == Manners::GivesWay ? StayPolitely(seconds) : Stay(seconds));
}

engine::Routine LineNotice::Stay(float seconds) {
  co_yield engine::WaitForSeconds(seconds);
  Hide();
}

engine::Routine LineNotice::StayPolitely(float seconds) {
  constexpr float kStep = 0.3f;
  for (float passed = kStep; passed < seconds; passed += kStep) {
    WidgetManager& widgets = WidgetManager::Instance();
    bool isCovered = widgets.IsActive(LineSpecialNotiChatWidget::kID) || widgets.IsActive(LineNotiChatWidget::kID);
    object->At<engine::Panel>("Child")->SetAlpha(isCovered ? 0 : 1);
    co_yield engine::WaitForSeconds(kStep);
  }
  Hide();
}
