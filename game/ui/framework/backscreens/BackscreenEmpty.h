#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class TextureWidget;
}

// Lies under the actions that are offered for a thing of the town: a touch beside them lets go of the thing.
class BackscreenEmpty final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "BackscreenEmpty";

  void OnClickEmpty();
  void OnNavigateBack() { OnClickEmpty(); }

  // Counted: it goes when as many have hidden it as have shown it.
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
  bool expandProgress = false;  // it is still appearing
};
