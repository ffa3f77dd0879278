#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/WidgetBase.h"

#include <vector>

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

// Lies under the pop-ups of one depth: dims what is behind them and takes the touches beside them. The newest open
// pop-up says how, and it goes when the last one has closed.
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
  // Nothing happens when it does not lie there for that panel.
  bool Lower(const engine::Panel* widgetPanel);
  // Whether a pop-up has darkened the town behind it.
  bool IsDimming() const { return !uses_.empty() && uses_.back().dimBackground; }

 private:
  void Fade(float alpha, bool isEnd);

  std::vector<Use> uses_;  // the newest last
  engine::Ref<engine::Sprite> backscreen_;
  int tweenID_ = 0;
  bool isHiding_ = false;
};
