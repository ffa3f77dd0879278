/*
 * Copies the session's current notice into the labels in the player's language and closes after
 * fifteen seconds. Each ResetLayout restarts that time.
 */
#include "game/ui/screens/news/NoticeWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/ui/framework/manager/HideAfter.h"
#include "schema/wire/Notice.h"

static const engine::Declares<NoticeWidget, PopupBaseTooltip> declaredNoticeWidget("NoticeWidget", [](auto& type) {
  type.Field("title", &NoticeWidget::title);
  type.Field("info", &NoticeWidget::info);
});

static constexpr double kNoticeSeconds = 15;

void NoticeWidget::Start() { SetupViewTransform(object->Find("Child")); }

void NoticeWidget::ResetLayout() {
  StopAllRoutines();
  StartRoutine(HideAfter(this, kNoticeSeconds));
  noticeInfo = DataManager::Instance().GameSession->RealTimeNotice;
  // The timer is already running here, so the screen closes even without a notice.
  if (!noticeInfo) return;
  std::string language = GameConfig::GetLanguage();
  // Title and content are looked up separately. One that lacks the player's language leaves its
  // label as it was.
  if (const std::string* text = noticeInfo->Title().Find(language)) title->text = *text;
  if (const std::string* text = noticeInfo->Content().Find(language)) info->text = *text;
}
