#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class AvatarData;

struct VisitorCellData final : IReuseCellData {
  std::shared_ptr<AvatarData> Data;
  bool IsMasterView = false;
  Core::Action<engine::SceneObject*> OnClickInfo;  // called with the slot's object
};

// A player who is in the town: picture, name and level.
class VisitorSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& data) override;
  void SetIsNew(bool isNew);
  void OnClickInfo();

  engine::Ref<engine::SceneObject> friendView;
  engine::Ref<engine::TextureWidget> userTexture;
  engine::Ref<engine::Label> userNameLabel, userLevelLabel;
  std::shared_ptr<VisitorCellData> cellData;
};
