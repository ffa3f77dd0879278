#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItem.h"

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// One of the things that a piece of mail gives. A finger on it is told what it is.
class MailBoxMultiSlot final : public engine::Component {
 public:
  // A lock marks what there is no room for.
  void UpdateView(const TItem& reward, bool hasRoom);

  void OnPressSlot();
  void OnReleaseSlot() { TItem::HideTooltip(true); }

  engine::Ref<engine::TextureWidget> iconTexture;
  engine::Ref<engine::Label> count;
  engine::Ref<engine::SceneObject> storageLock;

 private:
  TItem reward_;
};
