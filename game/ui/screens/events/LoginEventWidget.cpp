/*
 * Runs the popup in which current events are shown as tabs, on top of the event list, tab handling
 * and countdowns of EventCentre. Open stores the wanted event in the view through
 * SetForceActivateTab, and OnSetupView reads it after rebuilding the list, so the choice has to be
 * made before set-up. From then on news_ holds the subscriptions that refresh prices and events,
 * until OnBeginShrink ends them.
 */
#include "game/ui/screens/events/LoginEventWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

static const engine::Declares<LoginEventWidget, PopupBaseType1> declaredLoginEventWidget(
    "LoginEventWidget", [](auto& type) {
      EventCentre::Declare(type);
      type.Operation("OnClickClose", &LoginEventWidget::OnClickClose);
      type.Operation("OnNavigateBack", &LoginEventWidget::OnNavigateBack);
    });

// Up to this level the open screen is not updated when events change, so as not to distract new players.
static constexpr int kLevelWithoutNews = 5;

void LoginEventWidget::Open(PayEventType eventType, std::int32_t eventId, bool comesByItself) {
  GUIViewOption options = comesByItself ? GUIViewOption::HUD : GUIViewOption::Default;
  UIManager::Instance().ChangeToGUIView<LoginEventWidget>(
      kID, options, [=](LoginEventWidget& events) { events.SetForceActivateTab(eventType, eventId); });
}

void LoginEventWidget::SetForceActivateTab(PayEventType eventType, std::int32_t eventId) {
  forceTab_ = eventType;
  forceId_ = eventId;
}

void LoginEventWidget::Start() { SetupViewTransform(object->At("Child")); }

void LoginEventWidget::OnSetupView() {
  BindButtons();
  AvatarEventData& events = *Me().EventData;
  events.ResetEventData();
  ResetPayEventDataEx();
  if (payEventDic.empty()) return Leave();
  // The lookup gives null when the wanted event is not in the list. The fallback is the first
  // event of the first category, which relies on no category being stored with an empty list.
  Tab first = GetPayEventFromTypeAndID(forceTab_, forceId_);
  InitCurrentTabs(first ? first : payEventDic.front().second.front());
  ResetTabViewEx();
  // Skip(1) passes over the first notification, since the layout just above already shows the
  // current state.
  Me().Money->ChangedAt.Skip(1).SampleFrame().Subscribe([this] { RefreshPrices(); }).EndWith(news_);
  // Several changes in one frame update the screen once.
  events.ChangedAt.Skip(1)
      .SampleFrame()
      .Subscribe([this] {
        if (Me().Level > kLevelWithoutNews) ChangeState();
      })
      .EndWith(news_);
}

void LoginEventWidget::OnBeginShrink() {
  news_.Clear();
  StopCountdowns();
  MainHUDWidget::SetDirtyNewIcon();
}
