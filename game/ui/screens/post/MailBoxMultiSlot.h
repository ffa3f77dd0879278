#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItem.h"

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// One of the rewards of a piece of mail. Holding it shows a tooltip.
class MailBoxMultiSlot final : public engine::Component {
 public:
  // Shows a lock on the reward if the player has no room for it.
  void UpdateView(const TItem& reward, bool hasRoom);

  void OnPressSlot();
  void OnReleaseSlot() { TItem::HideTooltip(true); }

  engine::Ref<engine::TextureWidget> iconTexture;
  engine::Ref<engine::Label> count;
  engine::Ref<engine::SceneObject> storageLock;

 private:
  TItem reward_;
};
