/*
 * Shows six lines of the town's chat in a bar that slides between three heights, and lets the
 * player scroll, write and send. Touches change the reactive values Shrinked, InputActive,
 * HasUnread and StartLine, and the subscriptions made in WatchValues bring the view in line with
 * them. New chat data only marks the lines as dirty, and LateUpdate redraws them. OnUpdateView has
 * to collect the labels before a drag can measure them or ShowLines can fill them.
 */
#include "game/ui/screens/chat/HudChatWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Markup.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/chat/TownChatData.h"
#include "game/data/town/TownData.h"
#include "game/net/requests/ChatRequests.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TAlign.h"
#include "game/ui/screens/chat/ChatSlot.h"
#include "schema/wire/Chat.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

using engine::EaseType;

static const engine::Declares<HudChatWidget, WidgetBase> declaredHudChatWidget("HudChatWidget");

static constexpr int kBarLines = 6;
static constexpr float kBarHiddenY = 130, kBarShrunkY = 95, kBarExpandedY = -115, kBarSeconds = 0.3f;

void HudChatWidget::Awake() { viewTransform = object->At("DRT"); }

void HudChatWidget::Start() {
  viewTransform->SetLocalPosition({0, kBarHiddenY, 0});
  MoveTo(kBarShrunkY, kBarSeconds / 2, EaseType::easeOutQuad, [] {});
}

// The labels are collected on the first call only. Later calls return early, which also keeps the
// subscriptions below from being made twice.
void HudChatWidget::OnUpdateView() {
  if (!lines.empty()) return;
  // Counts down so that lines[0] is "layout/6" and lines[5] is "layout/1". ShowLines fills the
  // list from the newest line on, so the newest one lands in "layout/6".
  for (int number = kBarLines; number >= 1; number--) {
    lines.push_back(viewTransform->At<engine::Label>("layout/" + std::to_string(number)));
  }
  WatchFingers();
  WatchValues();
}

// ForceHide is left to the end of the move, so that the bar stays visible while it slides out.
bool HudChatWidget::OnHide() {
  MoveTo(kBarHiddenY, kBarSeconds, EaseType::easeInQuad, [this] { ForceHide(); });
  return false;
}

void HudChatWidget::WatchFingers() {
  using namespace ObservableTriggerExtensions;
  OnClickAsObservable(viewTransform->At("write")).Subscribe([this] { OnWrite(); }).EndWith(this);
  OnClickAsObservable(viewTransform->At("knob")).Subscribe([this] { OnKnob(); }).EndWith(this);
  OnSubmitAsObservable(viewTransform->At<engine::InputField>("layout/input"))
      .Subscribe([this](const std::string& text) { OnSubmit(text); })
      .EndWith(this);
  // The drag arrives in pixels. It is converted to the units of the interface, because OnDragText
  // compares it with the height of a label.
  OnDragAsObservable(viewTransform->At("layout/text_area"))
      .Subscribe(
          [this](engine::Vector2 pixels) { OnDragText(pixels.y / engine::InterfaceRoot::PixelsPerPoint(*object)); })
      .EndWith(this);
}

void HudChatWidget::WatchValues() {
  Shrinked
      .Subscribe([this](bool isShrunk) {
        viewTransform->At("knob/down")->SetActive(isShrunk);
        viewTransform->At("knob/up")->SetActive(!isShrunk);
        if (!isShrunk) HasUnread = false;
      })
      .EndWith(this);
  InputActive.Subscribe([this](bool isActive) { ShowInput(isActive); }).EndWith(this);
  HasUnread.Subscribe([this](bool hasUnread) { ShowUnread(hasUnread); }).EndWith(this);
  StartLine.Subscribe([this](int) { ShowLines(); }).EndWith(this);
  // Lines of the same moment have the same time stamp, so only the first is reported. LateUpdate shows them when all
  // have arrived.
  DataManager::Instance()
      .TownChat->UpdatedAt.Skip(1)
      .Subscribe([this](engine::DateTime) {
        // A line that arrives while the bar is expanded is not marked as unread. Expanding the bar
        // clears the mark.
        if (Shrinked.Value()) HasUnread = true;
        linesAreDirty_ = true;
      })
      .EndWith(this);
}

void HudChatWidget::LateUpdate() {
  // Reads and clears the flag in one step, so several updates within a frame cost one redraw.
  if (std::exchange(linesAreDirty_, false)) ShowLines();
}

void HudChatWidget::OnWrite() {
  if (DataManager::Instance().Town->ChatGroupState == Kivra::ChatGroupState::On) {
    InputActive = true;
  } else {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Visitor_DoNotChatMessage");
  }
}

void HudChatWidget::OnSubmit(const std::string& text) {
  // The filter runs before the check for emptiness, so a text of which nothing remains is not sent
  // either. In that case the input field keeps its text.
  std::string line = DataHelper::ApplyFilter(text, DataManager::Instance().GetChatFilter());
  if (line.empty()) return;
  // Scrolls back to the newest lines, and drops the rest of a drag so that it does not count
  // towards the next one.
  amountOfDrag = 0;
  StartLine = 0;
  viewTransform->At<engine::InputField>("layout/input")->text.clear();
  NetworkHelper::SendChatGroupSend(line);
}

// Dragging down shows older lines, dragging up newer ones.
void HudChatWidget::OnDragText(float step) {
  // Drags are summed up until they exceed the height of a label, then the view moves by one line
  // and that height is taken off the sum. With a height of 30, a sum of -20 and a step of -15 give
  // -35: StartLine goes up by one and -5 is kept.
  int count = DataManager::Instance().TownChat->Buffer.GetCount();
  // An empty chat has nothing to scroll, so this drag works like a tap on the knob.
  if (step > 0 && count == 0) return OnKnob();
  // A change of direction starts a new sum, otherwise the player would first have to undo the old
  // one.
  if (step * amountOfDrag < 0) amountOfDrag = 0;
  amountOfDrag += step;
  float height = lines.front()->Height();
  if (step < 0 && amountOfDrag < -height) {
    // The oldest line stops at the last label: with 10 lines StartLine ends at 4. With 3 lines the
    // limit would be -3, which the outer max raises to 0.
    StartLine = std::max(std::min(StartLine.Value() + 1, count - kBarLines), 0);
    amountOfDrag += height;
  } else if (step > 0 && amountOfDrag > height) {
    StartLine = std::max(StartLine.Value() - 1, 0);
    amountOfDrag -= height;
  }
}

void HudChatWidget::OnKnob() {
  if (isBusy) return;  // the bar is being hidden
  // Shrinked changes when the bar has arrived, not when it starts. A second tap during the move
  // therefore repeats the same move instead of reversing it.
  if (Shrinked.Value()) return MoveTo(kBarExpandedY, kBarSeconds, EaseType::easeOutQuad, [this] { Shrinked = false; });
  MoveTo(kBarShrunkY, kBarSeconds, EaseType::easeInQuad, [this] { Shrinked = true; });
  InputActive = false;
}

void HudChatWidget::MoveTo(float y, float seconds, EaseType ease, std::function<void()> arrived) {
  // One move at a time: two tweens would pull the bar to different heights.
  engine::Tweens::Cancel(tweenID);
  tweenID = engine::Tweens::MoveLocalY(viewTransform.Get(), y, seconds)
                .Ease(ease)
                .OnComplete([this, arrived] {
                  // Cleared before the callback, so that a move started by the callback would keep
                  // its own id.
                  tweenID = 0;
                  arrived();
                })
                .Id();
}

void HudChatWidget::ShowInput(bool isActive) {
  constexpr float kMargins = 30;
  viewTransform->At("write")->SetActive(!isActive);
  auto* input = viewTransform->At<engine::InputField>("layout/input");
  input->object->SetActive(isActive);
  input->isSelected = isActive;
  auto* column = viewTransform->At<TAlign>("layout");
  // Showing or hiding the input field changes the size of the column, so it is aligned before its
  // dimension is read for the frame.
  column->AlignNow();
  viewTransform->At<engine::Widget>("frame")->SetSize(
      {std::trunc(column->Dimension.width + kMargins), std::trunc(column->Dimension.height + kMargins)});
}

void HudChatWidget::ShowUnread(bool hasUnread) {
  auto* arrow = viewTransform->At<engine::Sprite>("knob/down");
  arrow->spriteName = hasUnread ? "Chatting_downNew" : "Chatting_down";
  auto* bounce = arrow->GetComponent<engine::PositionTween>();
  if (hasUnread) return bounce->PlayForward();
  // The tween may stop anywhere in its bounce, so the arrow is put back to its resting place.
  bounce->SetEnabled(false);
  arrow->object->SetLocalPosition({0, 2, 0});
}

void HudChatWidget::ShowLines() {
  auto chat = DataManager::Instance().TownChat;
  int index = StartLine.Value();
  for (const auto& label : lines) {
    std::shared_ptr<ChatMessage> line = chat ? chat->Buffer.Peek(index++) : nullptr;
    // Cleared first, so that a label without a line, or with a line of a type not handled below,
    // stays blank instead of keeping its old text.
    label->text = "";
    if (!line) continue;
    ChatSlot::SetStyle(*label, *line);
    std::string name = engine::Markup::Strip(line->nickname);
    if (ChatSlot::IsNotice(line->chatType)) label->text = fmt::format("{} ({})", line->message, name);
    if (line->chatType == ChatType::GROUP) label->text = fmt::format("{} : {}", name, line->message);
  }
}
