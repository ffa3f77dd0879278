#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>
#include <string_view>

namespace engine {
class Grid;
}
class PackingBoxItemData;

// Shows all details of a land's token.
class PackingLandTip final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "PackingLandTip";

  void RefreshView(const PackingBoxItemData& token);
  // Asks the server to read the token's details again, and shows them.
  void OnclickUpdateBtn();
  void OnClickClose() { Hide(); }

  void Start() override;

  engine::Ref<engine::SceneObject> itemView;
  engine::Ref<engine::Grid> grid;

 private:
  std::string tokenID_;  // empty if the land is not in the wallet
};
