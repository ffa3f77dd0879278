#pragma once

#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
struct FriendCellData;

// A card in the list of friends, with a player's face and name and a button to visit their town.
class FriendSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& data) override;
  void OnClickInfo();
  void OnClickVisit();

  // Only one of the three is visible.
  engine::Ref<engine::SceneObject> friendView, npcTown, blockView;
  engine::Ref<engine::TextureWidget> userTexture;
  engine::Ref<engine::Label> userNameLabel, userLevelLabel;
  engine::Ref<engine::SceneObject> fameIcons;
  std::shared_ptr<FriendCellData> cellData;

 private:
  void ShowNpcTown();
  void ShowBlocked(const std::string& nickname);
  void ShowPlayer(const std::string& nickname, Kivra::FriendState state, std::int32_t fameRef);
  void ShowFame(std::int32_t fameRef) const;
  void EnableVisit(engine::SceneObject& view, bool enable) const;
};
