#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/ui/framework/WidgetBase.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Label;
enum class EaseType;
}  // namespace engine

// The last lines of the town's chat, in a bar that is pulled down from the top of the screen. Used in the ladder game,
// whose screen has no room for ChatWidget.
class HudChatWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "HudChatWidget";

  void Awake() override;
  void Start() override;
  void LateUpdate() override;
  void OnUpdateView() override;
  bool OnHide() override;

  engine::ReactiveValue<bool> Shrinked{true};      // true while the bar is pulled up
  engine::ReactiveValue<bool> InputActive{false};  // true while the player writes
  engine::ReactiveValue<bool> HasUnread{false};
  engine::ReactiveValue<int> StartLine{0};  // how many of the newest lines are scrolled out of view

 private:
  void WatchFingers();
  void WatchValues();
  void OnWrite();
  void OnSubmit(const std::string& text);
  void OnDragText(float step);
  void OnKnob();
  void MoveTo(float y, float seconds, engine::EaseType ease, std::function<void()> arrived);
  void ShowInput(bool isActive);
  void ShowUnread(bool hasUnread);
  void ShowLines();

  engine::Ref<engine::SceneObject> viewTransform;
  std::vector<engine::Ref<engine::Label>> lines;  // the newest first
  bool linesAreDirty_ = false;
  int tweenID = 0;
  float amountOfDrag = 0;  // the part of the drag that is less than a line
};
