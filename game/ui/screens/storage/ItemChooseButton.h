#pragma once

#include "engine/math/Vector.h"
#include "game/ui/screens/actionmenu/ActionButtonBase.h"
#include "schema/design/Forward.h"

#include <cstdint>

namespace engine {
class Texture;
}
class AssetBasketData;

// Stands for something that the player owns, beside a thing of the town, with how many there are. It is pulled down out
// of its row and dragged onto what it is for; sideways the row scrolls instead. Whoever shows it sets the action, and
// then sets it up.
class ItemChooseButton : public ActionButtonBase {
 public:
  void Update() override { UpdateState(); }

  // White, or red when there is none.
  void UpdateQty1Value(std::int64_t qty);
  void SetupDrag();
  virtual void UpdateButtonFrame() { SetFrame(kBrightFrame); }
  void UpdateState();
  // The icon shines when the land favours the crop. There may be no land to do so.
  void UpdateElement(const Kivra::Blueprint::LandCrop* landCrop, std::int32_t element);
  // Only the picture and the count are left.
  void SwitchToDragView();

  // Notices of the touched object.
  void OnPress(bool isPressed) { isPressed ? OnItemPress() : OnItemRelease(); }
  void OnDrag(engine::Vector2 pixels);
  virtual void OnClick();
  virtual void OnItemPress();
  virtual void OnItemRelease() { OnItemDragOut(); }
  void OnItemDragOut();

  engine::Ref<engine::SceneObject> target;  // what it is for; may be absent
  engine::Ref<engine::SceneObject> qty1, price;

 protected:
  void ShowItem(std::shared_ptr<engine::Texture> icon, std::int64_t qty);
  void ShowStorageCount(std::int64_t count);
  // Whether it is switched off while its action is.
  virtual bool CanBeLocked() const { return true; }
  // What the stroke that is under way has used and gained; nothing when there is none.
  static const AssetBasketData* FindStrokeBasket();

 private:
  bool draggable = false;
};
