#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Sprite;
}

// The buttons of the edit mode. Those for rooms do nothing during a tutorial.

// Switches between moving furniture and moving coverings and partitions.
class FurnitureModeButton final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Furniture Mode Button";

  void SetEtcMode(bool on);
  void OnClickButton();

  engine::Ref<engine::Sprite> icon;

 private:
  bool etcMode = false;
};

// Hides the furniture, so that floor and walls can be seen, and shows it again.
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

// Ends the edit mode, in the town or in a room.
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
