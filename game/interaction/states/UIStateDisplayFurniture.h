#pragma once

#include "game/interaction/states/AvatarViewStates.h"
#include "game/interaction/states/UIStateScreenView.h"
#include "game/world/rooms/ShopDisplay.h"

// The player looks at a piece of furniture that a shop has for sale. Wallpaper and floor coverings are shown in a room
// like the player's.
class UIStateDisplayFurniture final : public UIStateScreenView {
 public:
  explicit UIStateDisplayFurniture(ShopDisplay* display)
      : UIStateScreenView(UIState::DisplayFurnitre), furnitureDP(display) {}

  void Enter() override;
  void Leave() override;
  // A drag turns the player's character.
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;

  // If the player looks at a floor covering or wallpaper, creates the room in which it is shown.
  void ShowApplyDisplyItem();
  void RemoveInterior();

 private:
  engine::Ref<ShopDisplay> furnitureDP;
  engine::Ref<engine::SceneObject> interior, previewCamera;
  AvatarTurning turning;
};
