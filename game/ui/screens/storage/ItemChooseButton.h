#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/locators/DragView.h"
#include "game/ui/screens/actionmenu/ActionButtonBase.h"
#include "schema/design/Forward.h"

#include <cstdint>

namespace engine {
class Texture;
}
class AssetBasketData;

// A button for an item that the player owns, with its number, beside a thing of the town. The player pulls the item
// down out of its row and drags it onto the thing; dragging sideways scrolls the row. Set the action before setting the
// button up.
class ItemChooseButton : public ActionButtonBase, public DragView {
 public:
  void Update() override { UpdateState(); }

  // Shows the number, in red if it is 0.
  void UpdateQty1Value(std::int64_t qty);
  void SetupDrag();
  virtual void UpdateButtonFrame() { SetFrame(kBrightFrame); }
  void UpdateState();
  // Makes the icon shine if the land favours the crop. `landCrop` may be nullptr.
  void UpdateElement(const Kivra::Blueprint::LandCrop* landCrop, std::int32_t element);
  // Hides everything but the picture and the number. Called for the copy that is dragged.
  void SwitchToDragView() override;

  // Handlers for touches of the button.
  void OnPress(bool isPressed) { isPressed ? OnItemPress() : OnItemRelease(); }
  void OnDrag(engine::Vector2 pixels);
  virtual void OnClick();
  virtual void OnItemPress();
  virtual void OnItemRelease() { OnItemDragOut(); }
  void OnItemDragOut();

  engine::Ref<engine::SceneObject> target;  // the thing of the town on which the item is used; may be empty
  engine::Ref<engine::SceneObject> qty1, price;

 protected:
  void ShowItem(std::shared_ptr<engine::Texture> icon, std::int64_t qty);
  void ShowStorageCount(std::int64_t count);
  // Whether the button is disabled while its action is inactive.
  virtual bool CanBeLocked() const { return true; }
  // Returns what the player has used and gained so far in the present drag over several plots, or nullptr if there is
  // no such drag.
  static const AssetBasketData* FindStrokeBasket();

 private:
  bool draggable = false;
};
