#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

// An emotion. Dropped on the player's own avatar, it is played, to whoever stands near.
class DragDropEmotionSlot final : public TDragDropItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

 private:
  bool IsOverPlayer() const;
  void Play() const;

  engine::Ref<engine::SceneObject> cloneObject;  // the icon in the list, which is gone meanwhile
  int index = 0;                                 // of the emotion: the icon's name
};
