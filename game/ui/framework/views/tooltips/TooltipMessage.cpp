/*
 * Shows one or two lines of text beside a target and sizes the frame to them. The public update
 * calls all end in the private Open, which stores the texts, the time limit and the handler before
 * the base class expands the view. While a handler is set, a routine asks it for a new second line
 * every second, and the state update closes the tooltip when its time is over.
 */
#include "game/ui/framework/views/tooltips/TooltipMessage.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"

#include <algorithm>
#include <utility>

using engine::Vector2;

static const engine::Declares<TooltipMessage, WidgetBaseEx> declaredTooltipMessage("TooltipMessage");

void TooltipMessage::SayDrag(engine::SceneObject* thing) {
  constexpr float kSeconds = 2;
  if (auto* hint = WidgetManager::Instance().Show<TooltipMessage>()) {
    hint->UpdateView("Tooltip_Drag", thing, kSeconds);
  }
}

void TooltipMessage::UpdateViewByText(std::string newText, engine::SceneObject* newTarget, float newAutoCloseInSec) {
  Open(std::move(newText), {}, newTarget, newAutoCloseInSec, {});
}

void TooltipMessage::UpdateView(std::string_view stringID, engine::SceneObject* newTarget, float newAutoCloseInSec) {
  Open(StringUtil::GetUIString(stringID), {}, newTarget, newAutoCloseInSec, {});
}

void TooltipMessage::UpdateView(std::string_view stringID, std::string newSubMessage, engine::SceneObject* newTarget,
                                float newAutoCloseInSec, UpdateHandler newUpdateHandler) {
  Open(StringUtil::GetUIString(stringID), std::move(newSubMessage), newTarget, newAutoCloseInSec,
       std::move(newUpdateHandler));
}

void TooltipMessage::Open(std::string newText, std::string newSubMessage, engine::SceneObject* newTarget,
                          float newAutoCloseInSec, UpdateHandler newUpdateHandler) {
  text = std::move(newText);
  subMessage = std::move(newSubMessage);
  autoCloseInSec = newAutoCloseInSec;
  updateHandler = std::move(newUpdateHandler);
  showTime = engine::Clock::RealTime();
  // Asks the handler before opening, so that the first layout already has its line; the routine
  // waits a second before its own first call.
  if (updateHandler) subMessage = updateHandler();
  TargetTooltip::Open(newTarget);
  // Ends the routine of an earlier opening, or two of them would refresh the same label.
  refresher.Stop();
  if (updateHandler) refresher = StartRoutine(RefreshSubMessage());
}

void TooltipMessage::OnUpdateView() {
  if (!target) return Shrink();
  ShowTexts();
  Vector2 size = viewTransform->At<engine::Widget>("Frame")->Size();
  PlaceBesideTarget(static_cast<int>(size.x), static_cast<int>(size.y));
}

void TooltipMessage::ShowTexts() {
  constexpr Vector2 kMargin{44, 32};
  auto* first = viewTransform->At<engine::Label>("Message");
  auto* second = viewTransform->At<engine::Label>("SubMessage");
  first->text = text;
  second->text = subMessage;
  second->object->SetActive(!subMessage.empty());
  Vector2 above = first->PrintedSize(), below = subMessage.empty() ? Vector2() : second->PrintedSize();
  // Each line moves by half of the other's height, which keeps the pair centred: with heights 30
  // and 20 the first goes up by 10 and the second down by 15, so they fill 25 to -25. An empty
  // second line counts as height 0 and leaves the first in the middle.
  first->object->SetLocalPosition({0, below.y / 2});
  second->object->SetLocalPosition({0, -above.y / 2});
  Vector2 size{std::max(above.x, below.x), above.y + below.y};
  viewTransform->At<engine::Widget>("Frame")->SetSize(size + kMargin);
}

engine::Routine TooltipMessage::RefreshSubMessage() {
  while (updateHandler) {
    co_yield engine::WaitForSeconds(1);
    if (updateHandler) subMessage = updateHandler();
    ShowTexts();
  }
}

void TooltipMessage::OnUpdateState() {
  TargetTooltip::OnUpdateState();
  if (autoCloseInSec > 0 && showTime + autoCloseInSec < engine::Clock::RealTime()) Shrink();
}
