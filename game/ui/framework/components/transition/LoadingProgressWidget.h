#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Sprite;
}

// The icon that turns while something is loading. An animation in its template calls Next().
class LoadingProgressWidget final : public WidgetBase {
 public:
  void Next();

  void Start() override;

 private:
  engine::Ref<engine::Sprite> sprite;
  int count = 0;
};
