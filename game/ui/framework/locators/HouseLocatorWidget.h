#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "game/ui/framework/locators/HangingPlace.h"

namespace engine {
class TextureWidget;
}

// Points to the house, from above it or from the edge of the screen. A touch on the mark moves the camera to the house.
class HouseLocatorWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "House Locator Widget";

  void UpdatePosition();
  void SetHideTimer(float seconds);
  void OnClick();

  void Awake() override;
  void OnUpdateView() override;
  void OnUpdateState() override;
  void OnDisable() override { room_.Leave(); }

  engine::Ref<engine::SceneObject> attachTr, bg;
  engine::Ref<engine::TextureWidget> icon;

 private:
  engine::Routine HideLater(float seconds);

  HangingPlace room_{HangingPlace::Rank::Mark};
};
