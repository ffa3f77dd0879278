#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>
#include <string_view>

namespace engine {
class Grid;
}
class PackingBoxItemData;

// All that a land's token says.
class PackingLandTip final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "PackingLandTip";

  void RefreshView(const PackingBoxItemData& token);
  // Has the server read the token anew.
  void OnclickUpdateBtn();
  void OnClickClose() { Hide(); }

  void Start() override;

  engine::Ref<engine::SceneObject> itemView;
  engine::Ref<engine::Grid> grid;

 private:
  std::string tokenID_;  // empty for a land that is not in the wallet
};
