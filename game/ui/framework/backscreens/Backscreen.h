#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/WidgetBase.h"

#include <vector>

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

// Lies under the pop-ups of one depth. It dims what is behind them and takes the touches beside them, if the pop-up
// opened last asks for that. It hides when the last of these pop-ups has closed.
class Backscreen final : public WidgetBase {
 public:
  struct Use {
    engine::Ref<engine::Panel> widgetPanel;
    GOAction<>::Pointer onTouch;
    bool dimBackground = true;
  };

  void Awake() override;
  void Start() override;
  void OnShow() override;
  bool OnHide() override;
  void OnClick();

  void Raise(Use use);
  // Called when the pop-up with this panel closes. Returns false if this back screen does not belong to it.
  bool Lower(const engine::Panel* widgetPanel);
  // Whether the screen behind the pop-ups is darkened.
  bool IsDimming() const { return !uses_.empty() && uses_.back().dimBackground; }

 private:
  void Fade(float alpha, bool isEnd);

  std::vector<Use> uses_;  // one for each open pop-up, the newest last
  engine::Ref<engine::Sprite> backscreen_;
  int tweenID_ = 0;
  bool isHiding_ = false;
};
