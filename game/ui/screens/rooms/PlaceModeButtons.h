#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Sprite;
}

// The single buttons of the edit mode. None of those for rooms works during a tutorial.

// From moving furniture to moving coverings and partitions, and back.
class FurnitureModeButton final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Furniture Mode Button";

  void SetEtcMode(bool on);
  void OnClickButton();

  engine::Ref<engine::Sprite> icon;

 private:
  bool etcMode = false;
};

// Hides the furniture, so that floor and walls can be seen.
class FurnitureOnOffButton final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Furniture OnOff Button";

  void OnShow() override { SetHideMode(false); }
  void OnClickButton();

  engine::Ref<engine::Sprite> icon;

 private:
  void SetHideMode(bool on);

  bool hideMode = false;
};

// Opens the catalogue of furniture.
class FurniturePlaceButton final : public WidgetBase {
 public:
  void OnClickButton();
};

// Ends the moving of things, in the town or in a room.
class ExitPlaceModeButton final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Exit Place Button";

  void OnClickButton();
};

// Only has its label: a touch does nothing.
class ExitAllRemoveButton final : public WidgetBase {
 public:
  void Start() override;
};
