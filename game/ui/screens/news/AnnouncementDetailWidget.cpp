/*
 * Fills a pop-up with one announcement, marks that announcement as read and lays out the text.
 * Open hands the announcement over while the screen is being shown, and OnUpdateView reads it from
 * there. If ShowTips was called before that update, the update also starts Watch, which ends in
 * OnClickClose, so a timed close takes the same way out as a touch.
 */
#include "game/ui/screens/news/AnnouncementDetailWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Toggle.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/local/AnnouncementPlayerPrefs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shared/TouchedLink.h"

static const engine::Declares<AnnouncementDetailWidget, PopupBaseType1> declaredAnnouncementDetailWidget(
    "AnnouncementDetailWidget", [](auto& type) {
      using Screen = AnnouncementDetailWidget;
      type.Field("Title", &Screen::Title);
      type.Field("Content", &Screen::Content);
      type.Field("table", &Screen::table);
      type.Operation("OnClcikURL", &Screen::OnClcikURL);
      type.Operation("OnToggleChange", &Screen::OnToggleChange);
      type.Operation("OnClickClose", &Screen::OnClickClose);
    });

void AnnouncementDetailWidget::Open(std::shared_ptr<AnnouncementData> announcement) {
  WidgetManager::Instance().Show<AnnouncementDetailWidget>(
      [&](AnnouncementDetailWidget* detail) { detail->data = std::move(announcement); });
}

void AnnouncementDetailWidget::Start() { SetupViewTransform(object->At("Child")); }

void AnnouncementDetailWidget::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  viewTransform->At<engine::Toggle>("NotToday")->Set(AnnouncementPlayerPrefs::IsPopupDisabled(), false);
  // Without an announcement the labels keep their texts, but the layout below and a pending watch
  // still go ahead.
  if (data) {
    Title->text = data->Title();
    Content->text = data->Content();
    data->Read();
    HudNews::NewIcon = true;
    Me().AnnouncementsChangedAt.Touch();
  }
  // The table is laid out after the labels have their new texts, because its rows depend on their
  // height. The scroll position is reset last, on the finished layout.
  table->Reposition();
  table->GetComponentInParent<engine::ScrollView>(true)->ResetPosition();
  // The flag is cleared as it is read, so a later update of the same opening does not start a
  // second watch.
  if (std::exchange(_isAnnTips, false)) StartRoutine(Watch());
}

// Looks again after every yield. The screen closes as soon as news is no longer allowed, and in
// that case the setting for pop-ups stays as it was. It is set when more than five minutes have
// passed.
engine::Routine AnnouncementDetailWidget::Watch() {
  constexpr double kMinutes = 5;
  engine::DateTime start = engine::Clock::LocalNow();
  while (CutsceneManager::Instance().AllowsNews()) {
    if ((engine::Clock::LocalNow() - start).TotalMinutes() > kMinutes) {
      AnnouncementPlayerPrefs::SetPopupDisabled(true);
      break;
    }
    co_yield nullptr;
  }
  OnClickClose();
}

void AnnouncementDetailWidget::OnClcikURL() { OpenTouchedLink(*Content); }

void AnnouncementDetailWidget::OnToggleChange(engine::SceneObject* toggle) {
  AnnouncementPlayerPrefs::SetPopupDisabled(toggle->GetComponent<engine::Toggle>()->Value());
}

void AnnouncementDetailWidget::OnClickClose() {
  Hide();
  if (changeToBasic) UIManager::Instance().ChangeToBasicState();
}
