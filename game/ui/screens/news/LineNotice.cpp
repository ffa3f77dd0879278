/*
 * Runs the life of a one-line notice. Tell sets the text and starts the routine that will hide it,
 * while Update decides again and again whether the notice may be seen. A covered notice is made
 * transparent, not closed, so it can reappear if the cover goes before its time is up.
 */
#include "game/ui/screens/news/LineNotice.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/backscreens/Backscreen.h"
#include "game/ui/screens/chat/OneToOneNotiWidget.h"
#include "game/ui/screens/draws/LineNotiGachaWidget.h"
#include "game/ui/screens/news/LineNotiChatWidget.h"
#include "game/ui/screens/news/LineNotiDropStarWidget.h"
#include "game/ui/screens/news/LineNotiPosyWidget.h"
#include "game/ui/screens/news/LineNotiSpecialtyWidget.h"
#include "game/ui/screens/news/LineSpecialNotiChatWidget.h"
#include "game/ui/screens/news/NoticeWidget.h"

#include <algorithm>
#include <cmath>
#include <iterator>

// All these notices lie in the same place. A LineNotice is hidden while one that comes before it in this list is open.
static constexpr std::string_view kPlace[] = {
    NoticeWidget::kID,       OneToOneNotiWidget::kID,      LineSpecialNotiChatWidget::kID, LineNotiChatWidget::kID,
    LineNotiPosyWidget::kID, LineNotiSpecialtyWidget::kID, LineNotiDropStarWidget::kID,    LineNotiGachaWidget::kID};

// Whether a pop-up is open that dims the town.
static bool IsTownDimmed(const WidgetManager& widgets) {
  return std::ranges::any_of(widgets.ToEnumerable(), [](engine::SceneObject* widget) {
    auto* backscreen = widget->GetComponent<Backscreen>();
    return backscreen && backscreen->IsDimming();
  });
}

void LineNotice::Start() { SetupViewTransform(object->At("Child")); }

void LineNotice::Update() {
  PopupBaseTooltip::Update();
  ShowUnlessCovered();
}

void LineNotice::Tell(const std::string& text, float seconds, Manners manners) {
  // Stops the timer of the message before, which would otherwise close the new one too early.
  StopAllRoutines();
  object->At<engine::Label>("Child/Msg")->text = text;
  ShowUnlessCovered();
  StartRoutine(Stay(seconds, manners));
}

float LineNotice::InSteps(float seconds) {
  constexpr float kStep = 0.3f;
  return (std::ceil(seconds / kStep) - 1) * kStep;
}

// Waits delays the start until the notice is uncovered. After that the time runs on, even if
// something covers the notice again.
engine::Routine LineNotice::Stay(float seconds, Manners manners) {
  while (manners == Manners::Waits && IsCovered()) co_yield nullptr;
  co_yield engine::WaitForSeconds(seconds);
  Hide();
}

void LineNotice::ShowUnlessCovered() { object->At<engine::Panel>("Child")->SetAlpha(IsCovered() ? 0 : 1); }

bool LineNotice::IsCovered() const {
  WidgetManager& widgets = WidgetManager::Instance();
  UIState state = UIManager::Instance().GetCurrentState();
  if (state == UIState::GUIView || state == UIState::FullScreenView || IsTownDimmed(widgets)) return true;
  // The search stops at this notice's own entry, so just the entries before it can cover it. A
  // notice that is not in kPlace would give way to all of them.
  auto self = std::ranges::find(kPlace, std::string_view(ID));
  return std::any_of(std::begin(kPlace), self, [&](std::string_view other) { return widgets.IsActive(other); });
}
