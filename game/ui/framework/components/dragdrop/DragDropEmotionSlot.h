#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

// The icon of an emotion. When the player drops it on their own avatar, the avatar plays the emotion, towards another
// character if one stands near.
class DragDropEmotionSlot final : public TDragDropItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

 private:
  bool IsOverPlayer() const;
  void Play() const;

  engine::Ref<engine::SceneObject> cloneObject;  // the icon in the list, which is hidden during the drag
  int index = 0;                                 // index of the emotion, read from the icon's name
};
