#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class Grid;
}

// Shows which goods in the barn have expired while the player was away.
class ExpiredStuffWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "ExpiredStuffWidget";

  void Start() override;
  void Show() override;
  void OnClickCloseBtn();

  engine::Ref<engine::Grid> UiGrid;
  engine::Ref<engine::SceneObject> ItemPrefab;  // stays hidden; each item gets a copy
};
