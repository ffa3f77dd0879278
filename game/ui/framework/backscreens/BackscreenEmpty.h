#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class TextureWidget;
}

// Lies under the actions that are offered for an object of the town. A touch beside them deselects the object.
class BackscreenEmpty final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "BackscreenEmpty";

  void OnClickEmpty();
  void OnNavigateBack() { OnClickEmpty(); }

  // Calls are counted: the widget hides when Hide was called as often as Show.
  void Show() override;
  void Hide() override;
  void OnShow() override;
  bool OnHide() override;
  void Awake() override;
  void Start() override;

 private:
  void Fade(float alpha, float seconds);

  engine::Ref<engine::TextureWidget> backscreen;
  int showCount = 0;
  int tweenID = 0;
  bool expandProgress = false;  // whether it is still fading in
};
