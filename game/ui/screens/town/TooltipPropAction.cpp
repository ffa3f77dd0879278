/*
 * Shows a short-lived tooltip beside a target object. UpdateView stores what to explain and
 * expands the popup, and OnUpdateView fills in the texts and starts LayOut, which fits the frame
 * and then reveals it. OnUpdateState closes the tooltip when its time is over, or when the target
 * is gone or has moved more than 10 pixels on the screen.
 */
#include "game/ui/screens/town/TooltipPropAction.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TAlign.h"
#include "game/ui/screens/placing/PropTexts.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<TooltipPropAction, PopupBaseTooltip> declaredTooltipPropAction(
    "TooltipPropAction", [](auto& type) { type.Operation("OnClickExchange", &TooltipPropAction::OnClickExchange); });

void TooltipPropAction::UpdateView(std::int32_t refId, engine::SceneObject* newTarget, IdentifierType type,
                                   bool changeMode, bool) {
  // OnUpdateView reads these fields, so they are set before Expand.
  refID = refId;
  target = newTarget;
  idType = type;
  isChangeMode = changeMode;
  SetupViewTransform(object->At("Child"));
  Expand(nullptr);
}

void TooltipPropAction::OnUpdateView() {
  constexpr double kSecondsShown = 1.8;
  // Stops the LayOut of an earlier showing, which could otherwise reveal the panel before the new
  // texts are laid out.
  StopAllRoutines();
  GetComponent<engine::Panel>()->alpha = 0.01f;
  if (!target) return Hide();

  PropTexts texts = PropTexts::Of(idType, refID);
  engine::SceneObject* layout = viewTransform->At("layout");
  layout->At<engine::Label>("title")->text = texts.Name;
  layout->At<engine::Label>("desc")->text = texts.Description;
  layout->At("0")->SetActive(texts.Height != 0);
  layout->At<engine::Label>("0/Value")->text = fmt::format("{}X{}", texts.Width, texts.Height);
  layout->At("1")->SetActive(texts.FieldPoint != 0);
  // The minus sign is an object of its own, so the label gets the absolute value: -5 shows Minus
  // and "5".
  layout->At("1/Minus")->SetActive(texts.FieldPoint < 0);
  layout->At<engine::Label>("1/Value")->text = ToNumberString(std::abs(texts.FieldPoint));
  layout->At("exchange")->SetActive(isChangeMode);

  // OnUpdateState measures the target's movement from this position. The 1.8 seconds also start
  // here, before LayOut has revealed the panel.
  targetPos = TargetOnScreen();
  hideAt_ = engine::Clock::Time() + kSecondsShown;
  StartRoutine(LayOut());
}

// Adapts the frame to the texts and moves the tooltip to its place. It stays invisible until then.
engine::Routine TooltipPropAction::LayOut() {
  constexpr int kSideMargins = 50, kEndMargins = 55;
  co_yield nullptr;
  auto* layout = viewTransform->At<TAlign>("layout");
  layout->AlignNow();
  engine::Rect area = layout->Dimension;
  // The frame is symmetrical about the origin, so the farther edge counts twice. With x = -100 and
  // a width of 240 the edges lie 100 and 140 away, which gives 2 * 140 + 50 = 330.
  int width = static_cast<int>(2 * std::max(-area.x, area.x + area.width)) + kSideMargins;
  int height = static_cast<int>(2 * std::max(-area.y, area.y + area.height)) + kEndMargins;
  viewTransform->At<engine::Widget>("frame")->SetSize({static_cast<float>(width), static_cast<float>(height)});
  // The target may have gone while the routine was waiting, so it is checked again.
  if (target) object->SetPosition(engine::Vector3(GUIUtil::GetOptimalPosition(target.Get(), width, height)));
  co_yield nullptr;
  GetComponent<engine::Panel>()->alpha = 1;
}

// Needs a target; the callers check for one first.
engine::Vector2 TooltipPropAction::TargetOnScreen() const {
  return GUIUtil::UIScreenPointToScreen(WidgetManager::Instance().GetWidth(),
                                        GUIUtil::UIWorldToUIScreenPoint(target->Position()));
}

void TooltipPropAction::OnUpdateState() {
  constexpr float kPixelsOfPlay = 10;
  if (target && engine::Distance(TargetOnScreen(), targetPos) <= kPixelsOfPlay && engine::Clock::Time() < hideAt_)
    return;
  // Without a target, later calls also end here, even if the row returns to its old place.
  target = nullptr;
  Hide();
}

void TooltipPropAction::OnClickExchange() {
  target = nullptr;
  Hide();
}
